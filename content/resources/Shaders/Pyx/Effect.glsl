@shader Pyx/Effect
@keywords GLOWING PLAIN
@property _BaseAlpha 1
@property _Brightness 1
@property _Rise 0
@pass
@depth test
@vertex
void main() { PassOnLit(); }
@fragment
uniform float _Rise; // how much more light there is with each metre above the ground, which would cut it off in a line; 0 for all of it
void main()
{
    vec4 seen = Tinted(MainTexel(), tint) * _BaseAlpha;
    seen.rgb *= _Brightness;
#ifdef GLOWING
    if (_Rise > 0.0 && _CameraPlace.w != 1.0)
        seen *= clamp(worldPlace.y * _Rise, 0.0, 1.0);
    result = InAir(vec4(Shining(seen.rgb, 1.0), 0.0));
#else
    // There is air only in scenes, not between canvases.
    result = InAir(_CameraPlace.w == 1.0 ? seen : Fogged(seen));
#endif
}
