@shader Hidden/Quarn/UI/AlphaBlend
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    result = Shown(MainTexel(), tint);
}
