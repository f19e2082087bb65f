@shader Hidden/Pyx/Bloom
@keywords HIGH_QUALITY ANTI_FLICKER
#ifndef VERTEX
uniform sampler2D _BaseTex;
uniform vec4 _Curve;          // where the soft beginning of the glow lies
uniform float _Threshold;
uniform float _PrefilterOffs;
uniform float _SampleScale;
uniform float _Intensity;

// The mean of a square; a single bright point counts less where it would flicker.
vec3 Halved(float reach, bool isSteady)
{
    vec2 texel = reach / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    float weights = 0.0;
    for (int i = 0; i < 4; i++)
    {
        vec3 light = texture(_MainTex, uv + texel * (vec2(i & 1, i >> 1) * 2.0 - 1.0)).rgb;
        float weight = isSteady ? 1.0 / (1.0 + Brightest(light)) : 1.0;
        sum += light * weight;
        weights += weight;
    }

    return sum / weights;
}

// A smaller copy, drawn larger without showing its points.
vec3 Spread()
{
#ifdef HIGH_QUALITY
    vec2 texel = _SampleScale / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 9; i++)
    {
        vec2 way = vec2(i % 3, i / 3) - 1.0;
        sum += texture(_MainTex, uv + texel * way).rgb * (2.0 - abs(way.x)) * (2.0 - abs(way.y));
    }

    return sum / 16.0;
#else
    return Halved(_SampleScale * 0.5, false);
#endif
}
#endif
@pass
@blend off
@depth off
@fragment
void main()
{
    // What is brighter than the threshold, as an amount of light.
    vec2 place = uv + _PrefilterOffs / vec2(textureSize(_MainTex, 0));
    vec3 light = pow(texture(_MainTex, place).rgb / _DynamicRangeScale, vec3(2.2));
    float bright = Brightest(light);
    float begun = clamp(bright - _Curve.x, 0.0, _Curve.y);
    result = vec4(light * max(_Curve.z * begun * begun, bright - _Threshold) / max(bright, 0.00001), 1.0);
}
@pass
@blend off
@depth off
@fragment
void main()
{
#ifdef ANTI_FLICKER
    result = vec4(Halved(1.0, true), 1.0);
#else
    result = vec4(Halved(1.0, false), 1.0);
#endif
}
@pass
@blend off
@depth off
@fragment
void main()
{
    result = vec4(Halved(1.0, false), 1.0);
}
@pass
@blend off
@depth off
@fragment
void main()
{
    result = vec4(texture(_BaseTex, uv).rgb + Spread(), 1.0);
}
@pass
@blend off
@depth off
@fragment
void main()
{
    // Light adds up as the square of what is shown.
    vec4 seen = Finished(texelFetch(_BaseTex, ivec2(gl_FragCoord.xy), 0));
    result = vec4(WithinWhite(sqrt(seen.rgb * seen.rgb + texture(_MainTex, uv).rgb * _Intensity)), seen.a);
}
