@shader Canvas
@keywords CLIPPING CUTOUT
@pass
@fragment
void main()
{
    vec4 texel = texture(_MainTex, uv);
#ifdef CUTOUT
    if (texel.a < 0.5)
        discard;
#endif
    result = Tinted(texel, tint);
#ifdef CLIPPING
    result *= Inside();
#endif
}
