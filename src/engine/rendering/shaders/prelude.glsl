// Comes before every shader. Colours in textures, and the colours that a fragment stage gives, are multiplied by their
// alpha; colours of vertices and materials are not.

layout(std140) uniform Frame
{
    mat4 _View;
    mat4 _Projection;
    vec4 _CameraPlace;   // w is 1 for an orthographic camera
    vec4 _CameraPlanes;  // near, far, 1 / near, 1 / far
    vec4 _PictureSize;   // width, height, 1 / width, 1 / height, in real pixels
    vec4 _PictureCorner; // where the picture begins in its target
    vec4 _Time;          // game seconds, real seconds, seconds of this frame
    vec4 _Ambient;       // the light that comes from everywhere
    vec4 _FogColor;
    vec4 _FogRange;      // linear: where it begins, 1 / its depth; w is 1 for linear fog, 2 for fog by density, which is z
    mat4 _LampPlaces;    // a lamp in each column; w is 1 / how far it reaches
    mat4 _LampColors;    // w is 0 from the first column on that holds none
    float _DynamicRangeScale;     // what the colours of this picture are multiplied by, so that lights may be brighter than white
    float _FX_DynamicRangeScale;  // the same for what floats in the air
};

// The directional light that falls on this object.
layout(std140) uniform Light
{
    vec4 _LightColor;    // w is how dark its shadows are
    vec4 _LightWay;      // towards the light; w is the size of a point of the shadow map
    mat4 _ShadowPlace;   // from the world to the shadow map and the depth there
    vec4 _ShadowBlur;    // how far shadows spread on the map for each step of its depth; how deep it is searched for what casts them
};

uniform mat4 _Object;        // from the object to the world
uniform mat4 _ObjectToClip;

uniform sampler2D _MainTex;
uniform vec4 _MainTexFrame;  // scale and offset
uniform sampler2D _AlphaTex;
uniform sampler2D _ShadowMap;
uniform vec2 _Lit;           // how much of the directional light reaches this object, and whether shadows do
uniform vec4 _ClipRect;      // left, bottom, right and top on the canvas

uniform float _OutlineWidth;    // in metres
uniform float _OutlineScalePyx; // how much of that a character shows

#ifdef VERTEX
#define passed out
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec4 inTint;
layout(location = 2) in vec2 inUv;
layout(location = 3) in vec2 inUv1;
layout(location = 4) in vec3 inNormal;

// The same in every variant to the last bit: colours are drawn only where the depth is the one that was laid down before.
invariant gl_Position;
#else
#define passed in
#ifdef DEPTH_ONLY
// The compiler leaves out whatever only leads to a colour.
vec4 result;
#else
out vec4 result;
#endif
#endif

passed vec4 tint;
passed vec2 uv;
passed vec2 uv1;
passed vec2 canvasPlace;
passed vec3 worldPlace;
passed vec3 worldNormal;
passed vec3 shadowPlace;  // on the shadow map, and the depth there
passed vec3 toEye;        // for an orthographic camera against its view
passed float viewDepth;   // how far away it is along the view

#ifdef VERTEX
void PassOn()
{
    tint = inTint;
    uv = inUv * _MainTexFrame.xy + _MainTexFrame.zw;
    uv1 = inUv1;
    canvasPlace = inPlace.xy;
    gl_Position = _ObjectToClip * vec4(inPlace, 1.0);
}

// Where a thing is for light and fog.
void PassOnPlace(vec3 place)
{
    worldPlace = place;
    shadowPlace = (_ShadowPlace * vec4(place, 1.0)).xyz;
    toEye = _CameraPlace.w == 1.0 ? -vec3(_View[0].z, _View[1].z, _View[2].z) : _CameraPlace.xyz - place;
    viewDepth = (_View * vec4(place, 1.0)).z;
}

// The same for things in the world, which take light and fog.
void PassOnLit()
{
    PassOn();
    PassOnPlace((_Object * vec4(inPlace, 1.0)).xyz);
    worldNormal = mat3(_Object) * inNormal;
}

// Where the bare edge of a thick sheet is thinner than a point it would be a row of dots. There it draws back behind the other side of the
// sheet. The second coordinates say what is an edge, and how thick the sheet is.
void HideThinEdge()
{
    float across = inUv1.y * length(vec3(_Object[2])) * abs(dot(normalize(worldNormal), toEye));
    float seen = across / dot(toEye, toEye) * _Projection[1].y * 0.5 * _PictureSize.y;
    float hidden = inUv1.x * clamp(3.0 - 2.0 * seen, 0.0, 1.0);
    gl_Position = _ObjectToClip * vec4(inPlace - 0.01 * hidden * inNormal, 1.0);
    gl_Position.z += 0.002 * hidden * gl_Position.w;
}

uniform float _OutlineOffsetPyx;  // how much further back it lies

// A character stands a little before what is as far away, so that its feet are not cut by the ground.
void ComeForward()
{
    gl_Position.z -= 0.002 * gl_Position.w;
}

// Behind the figure and a little wider, an outline shows only around the figure itself.
void StandBehind(float width)
{
    vec4 place = _View * vec4(worldPlace, 1.0);
    place.xy += (mat3(_View) * normalize(worldNormal)).xy * width;
    gl_Position = _Projection * place;
    gl_Position.z += (0.002 + _OutlineOffsetPyx) * gl_Position.w;
}
#else
// The main texture's colour here. Where that is plain white, the variant PLAIN saves the look-up, which is most of the work.
vec4 MainTexel()
{
#ifdef PLAIN
    return vec4(1.0);
#else
    return texture(_MainTex, uv);
#endif
}

// A texel in a colour that is not multiplied by its alpha.
vec4 Tinted(vec4 texel, vec4 color)
{
    return texel * vec4(color.rgb * color.a, color.a);
}

// A texel that is no more opaque than this.
vec4 Limited(vec4 texel, float alpha)
{
    return alpha < texel.a ? texel * (alpha / texel.a) : texel;
}

float Brightest(vec3 color)
{
    return max(color.r, max(color.g, color.b));
}

// What is bright on something that shines is brighter than white paper, as far as the picture has room for it.
vec3 Shining(vec3 color, float shine)
{
    return color * mix(1.0, 1.0 / _DynamicRangeScale, shine * smoothstep(0.85, 1.0, Brightest(color)));
}

// The colour of a thing as the picture keeps it, and that of something in the air.
vec4 OfThing(vec4 color, float shine)
{
    return vec4(Shining(min(color.rgb, 1.0), shine) * _DynamicRangeScale, color.a);
}

vec4 InAir(vec4 color)
{
    return vec4(color.rgb * _FX_DynamicRangeScale, color.a);
}

// What is brighter than a screen can show keeps its hue.
vec3 WithinWhite(vec3 color)
{
    return color / max(Brightest(color), 1.0);
}

// The colour that is meant by one in the picture.
vec4 Finished(vec4 color)
{
    return vec4(WithinWhite(color.rgb / _DynamicRangeScale), color.a);
}

#ifdef SOFT_CLIPPING
// How fast each edge fades in: -1 / width on the left and at the bottom, 1 / width on the right and at the top.
uniform vec4 _ClipRectSoft;
#endif

// 1 inside the clip rectangle, 0 outside.
float Inside()
{
#ifdef SOFT_CLIPPING
    vec2 within = clamp((_ClipRect.xy - canvasPlace) * _ClipRectSoft.xy, 0.0, 1.0) * clamp((_ClipRect.zw - canvasPlace) * _ClipRectSoft.zw, 0.0, 1.0);
#else
    vec2 within = step(_ClipRect.xy, canvasPlace) * step(canvasPlace, _ClipRect.zw);
#endif
    return within.x * within.y;
}

// What a canvas shows of a texel: tinted, and cut by the masks above.
vec4 Shown(vec4 texel, vec4 color)
{
#ifdef CLIPPING
    float inside = Inside();
#else
    float inside = 1.0;
#endif
#ifdef CUTOUT
    if (texel.a * inside < 0.5)
        discard;
#endif
    return InAir(Tinted(texel, color)) * inside;
}

// Even enough to scatter samples, and the same for the same pixel in every picture.
float Scatter()
{
    return fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
}

// One of so many points that cover a disc evenly.
vec2 OnDisc(float index, float count, float turn)
{
    float angle = 2.3999632 * index + 6.2831853 * turn;
    return sqrt((index + 0.5) / count) * vec2(cos(angle), sin(angle));
}

// Where many such points are needed, each lies this much further round than the one before it.
const mat2 FurtherOnDisc = mat2(-0.73736888, 0.67549029, -0.67549029, -0.73736888);

// How much of the light passes what stands before this place on the shadow map. Shadows are sharp where things touch
// and grow softer with the distance.
float SoftlyUnshaded(vec3 place, vec2 slope)
{
    const float searched = 8.0;
    const float taken = 14.0;
    float turn = 6.2831853 * Scatter();
    vec2 first = vec2(cos(turn), sin(turn));
    vec2 reach = _ShadowBlur.xy * _ShadowBlur.z * inversesqrt(searched);
    vec2 point = first;
    float depths = 0.0;
    float found = 0.0;
    for (float i = 0.5; i < searched; i++)
    {
        vec2 way = sqrt(i) * point * reach;
        point = FurtherOnDisc * point;
        float depth = texture(_ShadowMap, place.xy + way).r;
        if (depth < min(place.z + dot(slope, way), 1.0))
        {
            depths += depth;
            found++;
        }
    }

    // Where the processor draws it does all that might be needed and keeps what was: only a loop that ends early spares it work.
    float needed = found == 0.0 ? 0.0 : taken;
    vec2 spread = max(_ShadowBlur.xy * (place.z - depths / max(found, 1.0)), vec2(_LightWay.w)) * inversesqrt(taken);
    point = first;
    float open = 0.0;
    for (float i = 0.5; i < needed; i++)
    {
        vec2 way = sqrt(i) * point * spread;
        point = FurtherOnDisc * point;
        open += texture(_ShadowMap, place.xy + way).r < min(place.z + dot(slope, way), 1.0) ? 0.0 : 1.0;
    }

    return found == 0.0 ? 1.0 : open / taken;
}

// 1 where the directional light arrives, less in a shadow.
float Unshaded()
{
#ifdef UNSHADED
    return 1.0;
#else
    if (_Lit.y * _LightColor.w == 0.0)
        return 1.0;
    vec3 place = shadowPlace;
    vec3 across = dFdx(place);
    vec3 along = dFdy(place);
    if (place.xy != clamp(place.xy, 0.0, 1.0))
        return 1.0;
#ifdef SHARP_SHADOWS
    return texture(_ShadowMap, place.xy).r < min(place.z, 1.0) ? 1.0 - _LightColor.w : 1.0;
#else

    // A sheet that lies aslant in the light must not shade itself where the samples reach beyond this point.
    float area = across.x * along.y - across.y * along.x;
    vec2 slope = vec2(along.y * across.z - across.y * along.z, across.x * along.z - along.x * across.z) / (area == 0.0 ? 1.0 : area);
    return mix(1.0 - _LightColor.w, 1.0, SoftlyUnshaded(place, slope));
#endif
#endif
}

vec3 LampLight(vec4 lamp, vec3 color, vec3 place, vec3 normal)
{
    vec3 way = lamp.xyz - place;
    float far = dot(way, way);
    float share = max(1.0 - far * lamp.w * lamp.w, 0.0);
    return color * share * share * (0.35 + 0.65 * max(dot(normal, way) * inversesqrt(max(far, 1e-6)), 0.0));
}

// The light of the lamps at a place, on a sheet that is turned this way. A lamp that is off adds nothing, which a processor works out
// sooner than whether to stop.
vec3 LampLight(vec3 place, vec3 normal)
{
#ifdef FAR_FROM_LAMPS
    return vec3(0.0);
#else
    return LampLight(_LampPlaces[0], _LampColors[0].rgb, place, normal) + LampLight(_LampPlaces[1], _LampColors[1].rgb, place, normal)
        + LampLight(_LampPlaces[2], _LampColors[2].rgb, place, normal) + LampLight(_LampPlaces[3], _LampColors[3].rgb, place, normal);
#endif
}

// Whether one sees the other side of a sheet than that which its normal is for.
bool IsSeenFromBehind()
{
    return dot(worldNormal, toEye) < 0.0;
}

// How a sheet is turned to whoever looks.
vec3 SeenNormal()
{
    vec3 normal = normalize(worldNormal);
    return IsSeenFromBehind() ? -normal : normal;
}

// The light on a sheet of paper, which shines through a little when it is lit from behind.
vec3 PaperLight(vec3 normal, vec3 toLight)
{
    vec3 sun = _LightColor.rgb * _Lit.x * (0.35 + 0.65 * max(dot(normal, toLight), 0.0)) * Unshaded();
    return _Ambient.rgb + sun + LampLight(worldPlace, normal);
}

vec3 PaperLight()
{
    return PaperLight(SeenNormal(), _LightWay.xyz);
}

// What is cut out of a sheet and what is printed there. Paper begins at some alpha, and may be bare.
vec3 Sheet(vec4 color, float bareness, float edge)
{
    vec4 seen = Tinted(MainTexel(), color);
    if (seen.a < edge)
        discard;
    return mix(seen.rgb / seen.a, tint.rgb, bareness);
}

// The second coordinates say where the bare edge is.
vec3 Sheet(vec4 color)
{
    return Sheet(color, uv1.x, 0.5);
}

// The shadow of the same.
void CastShadow()
{
    if (MainTexel().a < 0.5)
        discard;
    result = vec4(1.0);
}

// Without sines, which drivers work out in different ways.
float Speck(vec2 place)
{
    vec3 mixed = fract(place.xyx * 0.1031);
    mixed += dot(mixed, mixed.yzx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.z);
}

// The fibres in a sheet: about 1, for a strength of 0 to 1. They lie on the texture and vanish where that is seen too small.
float Grain(float strength)
{
    if (strength == 0.0)
        return 1.0;
    vec2 place = uv * vec2(textureSize(_MainTex, 0)) * vec2(0.35, 0.8);
    vec2 cell = floor(place);
    vec2 part = smoothstep(0.0, 1.0, place - cell);
    float low = mix(Speck(cell), Speck(cell + vec2(1.0, 0.0)), part.x);
    float high = mix(Speck(cell + vec2(0.0, 1.0)), Speck(cell + vec2(1.0)), part.x);
    vec2 step = fwidth(place);
    return 1.0 + strength * (mix(low, high, part.y) - 0.5) / max(1.0, max(step.x, step.y));
}

uniform vec4 _FogHeight_Param;  // how much clearer the air grows with each metre upwards, and how clear it is on the ground

// A colour that is multiplied by its alpha, seen through the fog.
vec4 Fogged(vec4 color)
{
    float clear = 1.0;
#ifndef DONT_APPLY_FOG
    float distance = abs(viewDepth);
    if (_FogRange.w == 1.0)
        clear = 1.0 - clamp((distance - _FogRange.x) * _FogRange.y, 0.0, 1.0);
    else if (_FogRange.w == 2.0)
        clear = exp(-distance * _FogRange.z);
#endif
#ifdef FOG_HEIGHT
    clear *= clamp(worldPlace.y * _FogHeight_Param.x + _FogHeight_Param.y, 0.0, 1.0);
#endif
    return vec4(mix(_FogColor.rgb * color.a, color.rgb, clear), color.a);
}

// The place on the picture: 0 to 1 from the lower left.
vec2 PicturePlace()
{
    return (gl_FragCoord.xy - _PictureCorner.xy) * _PictureSize.zw;
}

// What is cut out is as large as its sheet and cannot grow: the most that is printed on it so far around this place, in metres.
float AlphaAround(float width)
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    float texels = abs(determinant(mat2(dFdx(uv) * size, dFdy(uv) * size)));
    vec2 reach = width * sqrt(texels / length(cross(dFdx(worldPlace), dFdy(worldPlace)))) / size;
    float alpha = 0.0;
    for (int i = 0; i < 12; i++)
    {
        float way = float(i) * 0.5235988;
        alpha = max(alpha, texture(_MainTex, uv + reach * vec2(cos(way), sin(way))).a);
    }

    return max(alpha, MainTexel().a);
}

// Stages are tinted as a whole.
uniform vec4 _StageBaseColor;
uniform vec4 _StageColor;

vec4 OnStage(vec4 color)
{
    return vec4(color.rgb * _StageBaseColor.rgb * _StageColor.rgb, color.a);
}

// Characters have a light of their own on a stage, and can fade and shine.
uniform vec4 _CharaLightDir;     // towards it; nothing where there is no stage
uniform vec4 _AmbientLightColor;
uniform float _Alpha;
uniform float _BaseAlpha;
uniform float _Brightness;
uniform float _minClippingZ;
uniform vec4 _RimColor;
uniform float _RimScale;         // how strongly the edges of its sheets are coloured
uniform float _RimOffset;        // how strongly all of it is

// Paper is there or not: what fades loses more and more of its points.
void Fade(float alpha)
{
    if (Scatter() >= alpha)
        discard;
}

void FadeFigure()
{
#ifdef CHARA_CLIPPING_Z
    if (worldPlace.z < _minClippingZ)
        discard;
#endif
    Fade(min(_Alpha, _BaseAlpha));
}

// The sheets are a little round in this light: the second coordinates say how far out on the figure they lie.
vec3 FigureLight()
{
    if (_CharaLightDir.xyz == vec3(0.0))
        return PaperLight() * _AmbientLightColor.rgb;
    vec3 outwards = cross(vec3(0.0, 1.0, 0.0), normalize(worldNormal)) * uv1.y;
    return PaperLight(normalize(SeenNormal() + 0.7 * outwards), _CharaLightDir.xyz) * _AmbientLightColor.rgb;
}

const mat2 EighthOfTurn = mat2(0.70710678, 0.70710678, -0.70710678, 0.70710678);

float Rim()
{
    if (_RimScale == 0.0 && _RimOffset == 0.0)
        return 0.0;
    vec2 reach = 0.012 * fwidth(uv) / max(fwidth(worldPlace.x) + fwidth(worldPlace.y), 1e-5);
    vec2 way = vec2(1.0, 0.0);
    float alpha = 1.0;
    int samples = _RimScale == 0.0 ? 0 : 8;
    for (int i = 0; i < samples; i++)
    {
        alpha = min(alpha, texture(_MainTex, uv + reach * way).a);
        way = EighthOfTurn * way;
    }

    return clamp((1.0 - alpha) * _RimScale + _RimOffset, 0.0, 1.0);
}

// A sheet of a character. It is printed on one side only, and the bare ones below it are a little smaller, or they would shine through at
// its edge. Seen almost from there they would be a white block, and take the print instead. Where the second coordinate is below 0 both
// sides are printed, and at -1 there are features, too thin for a rim.
vec4 Figure(vec4 color)
{
    FadeFigure();
    float bareness = IsSeenFromBehind() && uv1.x >= 0.0 ? 1.0 : max(uv1.x, 0.0);
    bareness *= smoothstep(0.3, 0.5, abs(dot(normalize(worldNormal), normalize(toEye))));
    vec3 seen = Sheet(color, bareness, uv1.x > 0.0 ? 0.65 : 0.5) * FigureLight() * _Brightness;
    float rim = uv1.x < -0.75 ? 0.0 : Rim() * _RimColor.a;
    return OfThing(Fogged(vec4(mix(seen, _RimColor.rgb, rim), 1.0)), 0.0);
}

vec4 FigureOutline(vec4 color)
{
    FadeFigure();
    if (AlphaAround(_OutlineWidth * _OutlineScalePyx) < 0.5)
        discard;
    return OfThing(Fogged(vec4(color.rgb * FigureLight() * _Brightness, 1.0)), 0.0);
}
#endif
