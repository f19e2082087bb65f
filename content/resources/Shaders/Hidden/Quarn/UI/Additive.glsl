@shader Hidden/Quarn/UI/Additive
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    result = vec4(Shown(MainTexel(), tint).rgb, 0.0);
}
