@shader PaperOutlined
@queue 2000
@property _Color 1 1 1 1
@property _OutlineColor 0.97 0.96 0.93 1
@property _OutlineWidth 0.01
@pass
@blend off
@depth test write
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
void main()
{
    result = OfThing(Fogged(vec4(Sheet(tint * _Color) * PaperLight(), 1.0)), 0.0);
}
@pass
@blend off
@depth test write
@vertex
void main()
{
    PassOnLit();
    StandBehind(_OutlineWidth);
}
@fragment
uniform vec4 _OutlineColor;
void main()
{
    if (AlphaAround(_OutlineWidth) < 0.5)
        discard;
    result = OfThing(Fogged(vec4(_OutlineColor.rgb * PaperLight(), 1.0)), 0.0);
}
@pass shadow
@blend off
@depth test write
@fragment
void main() { CastShadow(); }
