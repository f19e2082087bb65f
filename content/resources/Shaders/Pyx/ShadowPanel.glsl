@shader Pyx/ShadowPanel
@queue 2550
@property _Color 0.05 0.05 0.14 1
@property _ShadowIntensity 1
@pass
@depth test
@vertex
void main()
{
    PassOnLit();

    // No larger than what the shadow map shows of the ground: a rectangle around its corners.
    mat2 toMap = mat2(_ShadowPlace[0].xy, _ShadowPlace[2].xy);
    if (determinant(toMap) == 0.0)
        return;
    mat2 toGround = inverse(toMap);
    vec2 middle = toGround * (vec2(0.5) - _ShadowPlace[1].xy * worldPlace.y - _ShadowPlace[3].xy);
    vec2 reach = 0.5 * (abs(toGround[0]) + abs(toGround[1]));
    vec2 place = clamp(worldPlace.xz, middle - reach, middle + reach);
    PassOnPlace(vec3(place.x, worldPlace.y, place.y));
    gl_Position = _Projection * _View * vec4(worldPlace, 1.0);
}
@fragment
uniform vec4 _Color;
uniform float _ShadowIntensity;

// Of a panel that lies on the ground only the shadows on it are seen.
void main()
{
    float shadow = (1.0 - Unshaded()) * _ShadowIntensity;
    result = InAir(vec4(_Color.rgb, 1.0) * shadow);
}
