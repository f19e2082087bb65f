@shader Hidden/Quarn/UI/SplitAlphaBlendOneTexV
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
// The picture's alpha lies in the picture itself.
void main()
{
    result = Shown(MainTexel(), tint);
}
