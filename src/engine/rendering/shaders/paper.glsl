@shader Paper
@keywords FOG_HEIGHT DONT_APPLY_FOG
@queue 2000
@property _Color 1 1 1 1
@property _Alpha 1
@property _Glow 0
@property _Shine 0
@property _Grain 0
@property _StageBaseColor 1 1 1 1
@property _StageColor 1 1 1 1
@pass
@blend off
@depth test write
@vertex
void main()
{
    PassOnLit();
    HideThinEdge();
}
@fragment
uniform vec4 _Color;
uniform float _Glow;  // how much of its light is its own
uniform float _Shine; // how much brighter than white it may be
uniform float _Grain;
void main()
{
    if (_Alpha < 1.0)
        Fade(_Alpha);
    vec4 seen = vec4(Sheet(tint * _Color) * Grain(_Grain) * mix(PaperLight(), vec3(1.0), _Glow), 1.0);

    // Light of its own comes through the fog.
    result = OfThing(OnStage(mix(Fogged(seen), seen, _Glow)), _Shine);
}
@pass shadow
@blend off
@depth test write
@fragment
void main() { CastShadow(); }
