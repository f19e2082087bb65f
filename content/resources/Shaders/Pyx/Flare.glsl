@shader Pyx/Flare
@queue 3900
@pass
@depth off
@fragment
// Light in the lens lies over everything.
void main() { result = InAir(vec4(Tinted(MainTexel(), tint).rgb, 0.0)); }
