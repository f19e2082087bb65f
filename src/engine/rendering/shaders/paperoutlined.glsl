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
    vec4 color = Tinted(MainTexel(), tint * _Color);
    if (color.a < 0.5)
        discard;
    result = Fogged(vec4(color.rgb / color.a * PaperLight(), 1.0));
}
@pass
@blend off
@depth test write
@vertex
uniform float _OutlineWidth;
void main()
{
    PassOnLit();

    // The far side of a slightly larger figure shows only around the figure itself.
    worldPlace += normalize(worldNormal) * _OutlineWidth;
    gl_Position = _Projection * _View * vec4(worldPlace, 1.0);
    gl_Position.z += 0.002 * gl_Position.w;
}
@fragment
uniform vec4 _OutlineColor;
void main()
{
    result = Fogged(vec4(_OutlineColor.rgb * PaperLight(), 1.0));
}
@pass shadow
@blend off
@depth test write
@fragment
void main()
{
    if (MainTexel().a < 0.5)
        discard;
    result = vec4(1.0);
}
