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
    result = vec4(Tinted(MainTexel(), tint).rgb, 0.0);
#else
    result = Fogged(Tinted(MainTexel(), tint));
#endif
}
