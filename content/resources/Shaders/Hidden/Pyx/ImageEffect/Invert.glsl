@shader Hidden/Pyx/ImageEffect/Invert
@pass
@blend off
@depth off
@fragment
uniform vec4 _Color;  // how much of each channel is inverted
void main()
{
    vec4 seen = Finished(texture(_MainTex, uv));
    result = vec4(mix(seen.rgb, seen.a - seen.rgb, _Color.rgb), seen.a);
}
