@shader Pyx/UI/SplitAlphaBlendTwoAlpha
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@property _AlphaTex2 white
@pass
@fragment
uniform sampler2D _AlphaTex2;

void main()
{
    float alpha = min(texture(_AlphaTex, uv).a, texture(_AlphaTex2, uv).a);
    result = Shown(Limited(MainTexel(), alpha), tint);
}
