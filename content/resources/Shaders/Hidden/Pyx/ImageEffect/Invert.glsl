@shader Hidden/Pyx/ImageEffect/Invert
@pass
@blend off
@depth off
@fragment
uniform vec4 _Color;
void main()
{
    // Each brightness turns dark when the colour passes it. A plain blend would be nothing but grey halfway.
    vec4 seen = Finished(texture(_MainTex, uv));
    result = vec4(abs(seen.rgb - _Color.rgb * seen.a) / max(_Color.rgb, 1.0 - _Color.rgb), seen.a);
}
