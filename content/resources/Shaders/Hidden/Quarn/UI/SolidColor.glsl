@shader Hidden/Quarn/UI/SolidColor
@keywords CLIPPING SOFT_CLIPPING CUTOUT
@pass
@fragment
void main()
{
    result = Shown(vec4(1.0), tint);
}
