@shader Hidden/Pyx/ImageEffect/Invert
@pass
@blend off
@depth off
@fragment
uniform vec4 _Color;
void main()
{
    // Black leaves the picture as it is, white makes a negative of it.
    vec4 seen = Finished(texture(_MainTex, uv));
    result = vec4(abs(_Color.rgb * seen.a - seen.rgb), seen.a);
}
