@shader Pyx/Effect
@keywords GLOWING PLAIN
@property _BaseAlpha 1
@property _Brightness 1
@pass
@depth test
@vertex
void main() { PassOnLit(); }
@fragment
void main()
{
    vec4 seen = Tinted(MainTexel(), tint) * _BaseAlpha;
    seen.rgb *= _Brightness;
#ifdef GLOWING
    result = InAir(vec4(Shining(seen.rgb, 1.0), 0.0));
#else
    // There is air only in scenes, not between canvases.
    result = InAir(_CameraPlace.w == 1.0 ? seen : Fogged(seen));
#endif
}
