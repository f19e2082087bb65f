@shader Hidden/Quarn/UI/SplitAlphaBlend
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    result = Shown(Limited(MainTexel(), texture(_AlphaTex, uv).a), tint);
}
