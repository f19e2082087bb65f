@shader Hidden/Pyx/ImageEffect/Dof
#ifndef VERTEX
// How blurred a point is: 0.5 in focus, up to 1 behind it, down to 0 before it.
uniform sampler2D _CoCTex;
uniform sampler2D _DepthOfFieldCoCTex;
uniform sampler2D _DepthOfFieldTex;
uniform float _Distance;
uniform float _PerDistance;
uniform float _MaxCoC;       // how far blur reaches, as a share of the picture's height
uniform float _RcpMaxCoC;
uniform float _RcpAspect;
uniform float _Exponential;
uniform float _BackBlurRate;
uniform float _IsFrontBlur;
uniform float _FrontBlurRate;

// The same from 1 behind the focus to -1 before it.
float BlurAt(sampler2D sizes, vec2 place)
{
    float blur = texture(sizes, place).r * 2.0 - 1.0;
    return abs(blur) < 0.01 ? 0.0 : blur;
}

// The half-sized picture, whose alpha is its blur, spread over a disc. The alpha that comes out says how much of what is
// before the focus spills over this point.
vec4 Spread(float samples)
{
    vec4 here = texture(_MainTex, uv);
    vec4 sum = vec4(0.0);
    float spilt = 0.0;
    for (float i = 0.0; i < samples; i++)
    {
        vec2 way = OnDisc(i, samples, 0.0);
        vec4 seen = texture(_MainTex, uv + way * _MaxCoC * vec2(_RcpAspect, 1.0));

        // What lies behind spreads no farther than this point is blurred itself, and what is sharp not at all.
        float reach = seen.a < 0.0 ? -seen.a : min(seen.a, max(here.a, 0.0));
        float weight = reach > 0.0 ? clamp((reach - length(way)) * 4.0 + 1.0, 0.0, 1.0) : 0.0;
        sum += vec4(seen.rgb, 1.0) * weight;
        spilt += seen.a < 0.0 ? weight : 0.0;
    }

    return vec4(sum.a > 0.0 ? sum.rgb / sum.a : here.rgb, spilt / samples);
}
#endif
@pass
@blend off
@depth off
@fragment
void main()
{
    float depth = texture(_MainTex, uv).r;
    float distance = _CameraPlace.w == 1.0 ? mix(_CameraPlanes.x, _CameraPlanes.y, depth) : 1.0 / mix(_CameraPlanes.z, _CameraPlanes.w, depth);
    float away = (distance - _Distance) * _PerDistance;
    float behind = pow(clamp(away, 0.0, 1.0), _Exponential) * _BackBlurRate;
    float before = clamp(-away, 0.0, 1.0) * _FrontBlurRate * _IsFrontBlur;
    result = vec4(0.5 + 0.5 * clamp(behind - before, -1.0, 1.0));
}
@pass
@blend off
@depth off
@fragment
void main()
{
    // Not used: the numbers of the others are known by name elsewhere.
    result = texture(_MainTex, uv);
}
@pass
@blend off
@depth off
@fragment
void main()
{
    // What is blurred counts more, so that nothing sharp gets into the blur beside it.
    vec2 texel = 0.5 / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    float most = 0.0;
    for (int i = 0; i < 4; i++)
    {
        vec2 place = uv + texel * (vec2(i & 1, i >> 1) * 2.0 - 1.0);
        float blur = BlurAt(_CoCTex, place);
        sum += vec4(texture(_MainTex, place).rgb, 1.0) * (abs(blur) + 0.0001);
        most = abs(blur) > abs(most) ? blur : most;
    }

    result = vec4(sum.rgb / sum.a, most);
}
@pass
@blend off
@depth off
@fragment
void main() { result = Spread(12.0); }
@pass
@blend off
@depth off
@fragment
void main() { result = Spread(20.0); }
@pass
@blend off
@depth off
@fragment
void main() { result = Spread(32.0); }
@pass
@blend off
@depth off
@fragment
void main() { result = Spread(48.0); }
@pass
@blend off
@depth off
@fragment
void main() { result = Spread(72.0); }
@pass
@blend off
@depth off
@fragment
void main()
{
    vec2 texel = 0.5 / vec2(textureSize(_MainTex, 0));
    result = 0.25 * (texture(_MainTex, uv + texel) + texture(_MainTex, uv - texel)
        + texture(_MainTex, uv + texel * vec2(1.0, -1.0)) + texture(_MainTex, uv + texel * vec2(-1.0, 1.0)));
}
@pass
@blend off
@depth off
@fragment
void main()
{
    // Blur of less than two points is not worth the loss of the small picture.
    vec4 seen = texture(_MainTex, uv);
    vec4 blurred = texture(_DepthOfFieldTex, uv);
    float points = abs(BlurAt(_DepthOfFieldCoCTex, uv)) * float(textureSize(_MainTex, 0).y) / _RcpMaxCoC;
    float share = max(smoothstep(0.0, 2.0, points), clamp(blurred.a * 2.0, 0.0, 1.0));
    result = vec4(mix(seen.rgb, blurred.rgb, share), seen.a);
}
