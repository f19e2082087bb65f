@shader PaperFigureNoOutlineNoZshift
@keywords FOG_HEIGHT DONT_APPLY_FOG CHARA_CLIPPING_Z
@queue 2000
@property _Color 1 1 1 1
@property _AmbientLightColor 1 1 1 0
@property _Alpha 1
@property _BaseAlpha 1
@property _Brightness 1
@property _RimColor 1 1 1 1
@pass
@blend off
@depth test write
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
void main() { result = Figure(tint * _Color); }
@pass shadow
@blend off
@depth test write
@fragment
void main() { CastShadow(); }
