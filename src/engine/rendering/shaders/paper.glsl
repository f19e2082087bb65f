@shader Paper
@queue 2000
@property _Color 1 1 1 1
@property _Glow 0
@property _Grain 0
@pass
@blend off
@depth test write
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
uniform float _Glow;  // how much of its light is its own
uniform float _Grain;
void main()
{
    vec4 color = Tinted(MainTexel(), tint * _Color);
    if (color.a < 0.5)
        discard;

    // The second coordinates say how much of this is the bare edge of the sheet.
    vec3 paper = mix(color.rgb / color.a, tint.rgb, uv1.x);
    vec4 seen = vec4(paper * Grain(_Grain) * mix(PaperLight(), vec3(1.0), _Glow), 1.0);

    // Light of its own comes through the fog.
    result = mix(Fogged(seen), seen, _Glow);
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
