@shader Hidden/Quarn/UI/AddAttenuation
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
// For pictures of scenes: their light is added, and what they cover is dimmed by their alpha.
void main()
{
    result = Shown(MainTexel(), tint);
}
