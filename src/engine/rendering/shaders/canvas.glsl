@shader Canvas
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    result = Shown(MainTexel(), tint);
}
