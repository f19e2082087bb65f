@shader Glow
@keywords CLIPPING SOFT_CLIPPING PLAIN
@pass
@fragment
void main()
{
    // Light adds to what lies behind it and hides nothing.
    result = vec4(Shown(MainTexel(), tint).rgb, 0.0);
}
