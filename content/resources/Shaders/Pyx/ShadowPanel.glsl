@shader Pyx/ShadowPanel
@queue 2550
@property _Color 0.05 0.05 0.14 1
@property _ShadowIntensity 1
@pass
@depth test
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
uniform float _ShadowIntensity;

// Of a panel that lies on the ground only the shadows on it are seen.
void main()
{
    float shadow = (1.0 - Unshaded()) * _ShadowIntensity;
    result = InAir(vec4(_Color.rgb, 1.0) * shadow);
}
