@shader Floating
@keywords GLOWING OF_STAGE
@property _StageBaseColor 1 1 1 1
@property _StageColor 1 1 1 1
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
#ifdef OF_STAGE
    result = OnStage(result);
#endif
}
