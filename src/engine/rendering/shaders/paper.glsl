@shader Paper
@queue 2000
@property _Color 1 1 1 1
@pass
@blend off
@depth test write
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
void main()
{
    vec4 color = Tinted(MainTexel(), tint * _Color);
    if (color.a < 0.5)
        discard;

    // The second coordinates say how much of this is the bare edge of the sheet.
    vec3 paper = mix(color.rgb / color.a, tint.rgb, uv1.x);
    result = Fogged(vec4(paper * PaperLight(), 1.0));
}
@pass shadow
@blend off
@depth test write
@fragment
void main()
{
    if (MainTexel().a < 0.5)
        discard;
    result = vec4(1.0);
}
