@shader PaperFigure
@keywords FOG_HEIGHT DONT_APPLY_FOG CHARA_CLIPPING_Z
@queue 2000
@property _Color 1 1 1 1
@property _AmbientLightColor 1 1 1 0
@property _Alpha 1
@property _BaseAlpha 1
@property _Brightness 1
@property _RimColor 1 1 1 1
@property _OutlineColor 0.97 0.96 0.93 1
@property _OutlineWidth 0.01
@property _OutlineScalePyx 0
@pass
@blend off
@depth test write
@vertex
void main()
{
    PassOnLit();
#ifndef NO_ZSHIFT
    ComeForward();
#endif
}
@fragment
uniform vec4 _Color;
void main() { result = Figure(tint * _Color); }
@pass
@blend off
@depth test write
@vertex
void main()
{
    PassOnLit();
    StandBehind(_OutlineWidth * _OutlineScalePyx);
#ifndef NO_ZSHIFT
    ComeForward();
#endif
#ifdef NO_OUTLINE
    bool isSeen = false;
#else
    bool isSeen = _OutlineScalePyx > 0.0;
#endif
    if (!isSeen)
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
}
@fragment
uniform vec4 _OutlineColor;
void main() { result = FigureOutline(_OutlineColor); }
@pass shadow
@blend off
@depth test write
@fragment
void main() { CastShadow(); }
