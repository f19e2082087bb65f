@shader Hidden/Quarn/UI/Font
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
// Glyphs read as white of their own opacity.
void main()
{
    result = Shown(MainTexel(), tint);
}
