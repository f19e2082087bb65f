@shader Hidden/Pyx/ImageEffect/Fxaa
@pass
@blend off
@depth off
@fragment
uniform vec4 _QualitySettings;  // how much single points are softened; from which contrast on an edge counts, and at least

const int searched = 10;
const float strides[searched] = float[](1.0, 1.0, 1.0, 1.0, 1.5, 2.0, 2.0, 2.0, 4.0, 8.0);

float Luma(vec2 place)
{
    return dot(textureLod(_MainTex, place, 0.0).rgb, vec3(0.299, 0.587, 0.114));
}

// Follows the edge this way. Gives how far it goes on and how its brightness ends.
vec2 FindEnd(vec2 start, vec2 way, float edge, float change)
{
    float far = 0.0;
    float ending = 0.0;
    for (int i = 0; i < searched; i++)
    {
        far += strides[i];
        ending = Luma(start + way * far) - edge;
        if (abs(ending) >= change)
            break;
    }

    return vec2(far, ending);
}

void main()
{
    vec2 texel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec4 seen = textureLod(_MainTex, uv, 0.0);
    float here = dot(seen.rgb, vec3(0.299, 0.587, 0.114));
    float n = Luma(uv + vec2(0.0, texel.y));
    float s = Luma(uv - vec2(0.0, texel.y));
    float e = Luma(uv + vec2(texel.x, 0.0));
    float w = Luma(uv - vec2(texel.x, 0.0));
    float brightest = max(here, max(max(n, s), max(e, w)));
    float contrast = brightest - min(here, min(min(n, s), min(e, w)));
    if (contrast < max(_QualitySettings.z, brightest * _QualitySettings.y))
    {
        result = seen;
        return;
    }

    float ne = Luma(uv + texel);
    float sw = Luma(uv - texel);
    float nw = Luma(uv + vec2(-texel.x, texel.y));
    float se = Luma(uv + vec2(texel.x, -texel.y));

    // The edge lies across the way in which the brightness bends most.
    float bendsUp = abs(nw + sw - 2.0 * w) + 2.0 * abs(n + s - 2.0 * here) + abs(ne + se - 2.0 * e);
    float bendsAside = abs(nw + ne - 2.0 * n) + 2.0 * abs(w + e - 2.0 * here) + abs(sw + se - 2.0 * s);
    bool isLevel = bendsUp >= bendsAside;
    vec2 across = isLevel ? vec2(0.0, texel.y) : vec2(texel.x, 0.0);
    vec2 along = isLevel ? vec2(texel.x, 0.0) : vec2(0.0, texel.y);
    float ahead = isLevel ? n : e;
    float behind = isLevel ? s : w;
    if (abs(behind - here) > abs(ahead - here))
    {
        across = -across;
        ahead = behind;
    }

    // Along an edge that is nearly level or upright, each step of it becomes a slope that ends where the next step begins.
    float edge = (here + ahead) * 0.5;
    float change = abs(ahead - here) * 0.25;
    vec2 start = uv + across * 0.5;
    vec2 forth = FindEnd(start, along, edge, change);
    vec2 back = FindEnd(start, -along, edge, change);
    vec2 nearer = forth.x < back.x ? forth : back;
    bool isPastEdge = (here < edge) != (nearer.y < 0.0);
    float slope = isPastEdge ? 0.5 - nearer.x / (forth.x + back.x) : 0.0;

    // A point that stands out from all around it is softened.
    float around = (2.0 * (n + s + e + w) + ne + nw + se + sw) / 12.0;
    float alone = smoothstep(0.0, 1.0, clamp(abs(around - here) / contrast, 0.0, 1.0));
    result = textureLod(_MainTex, uv + across * max(slope, alone * alone * _QualitySettings.x), 0.0);
}
