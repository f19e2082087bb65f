@shader Hidden/Quarn/UI/Opaque
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    result = Shown(vec4(MainTexel().rgb, 1.0), tint);
}
