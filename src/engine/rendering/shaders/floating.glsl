@shader Floating
@keywords GLOWING
@pass
@depth test
@vertex
void main() { PassOnLit(); }
@fragment
void main()
{
    // What floats in the air of a scene is hidden by whatever stands before it.
#ifdef GLOWING
    result = InAir(vec4(Shining(Tinted(MainTexel(), tint).rgb, 1.0), 0.0));
#else
    result = InAir(Fogged(Tinted(MainTexel(), tint)));
#endif
}
