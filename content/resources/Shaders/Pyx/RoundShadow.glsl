@shader Pyx/RoundShadow
@queue 2540
@property _Color 1 1 1 1
@pass
@depth test
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
void main() { result = InAir(Tinted(MainTexel(), tint * _Color)); }
