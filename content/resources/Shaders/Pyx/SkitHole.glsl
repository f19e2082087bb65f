@shader Pyx/SkitHole
@property _HoleLeft 0
@property _HoleTop 0
@property _HoleRight 0
@property _HoleBottom 0
@pass
@fragment
uniform float _HoleLeft;
uniform float _HoleTop;
uniform float _HoleRight;
uniform float _HoleBottom;

// Darkens the picture but for a hole with round corners. Its edges are shares of the picture, from the lower left.
void main()
{
    vec2 low = vec2(_HoleLeft, _HoleBottom);
    vec2 high = vec2(_HoleRight, _HoleTop);
    float unit = _PictureSize.y / 640.0;
    float radius = 14.0 * unit;
    vec2 half_size = (high - low) * _PictureSize.xy * 0.5;
    vec2 away = abs(PicturePlace() - (low + high) * 0.5) * _PictureSize.xy - half_size + radius;
    float outside = length(max(away, 0.0)) + min(max(away.x, away.y), 0.0) - radius;
    float dark = high.x > low.x ? smoothstep(-unit, unit, outside) : 1.0;
    result = InAir(Tinted(vec4(dark), tint));
}
