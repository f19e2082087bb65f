@shader Vignette
@property _Open 0.5
@pass
@fragment
uniform float _Open;  // how far from the middle to a corner nothing is darkened
void main()
{
    float away = length(uv - 0.5) * 1.4142136;
    result = Tinted(vec4(smoothstep(_Open, 1.0, away)), tint);
}
