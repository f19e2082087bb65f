@shader Canvas
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    vec4 texel = MainTexel();
#ifdef CLIPPING
    float inside = Inside();
#else
    float inside = 1.0;
#endif
#ifdef CUTOUT
    if (texel.a * inside < 0.5)
        discard;
#endif
    result = Tinted(texel, tint) * inside;
}
