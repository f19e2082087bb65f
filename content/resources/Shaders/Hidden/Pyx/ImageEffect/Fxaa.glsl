@shader Hidden/Pyx/ImageEffect/Fxaa
@pass
@blend off
@depth off
@fragment
uniform vec4 _QualitySettings;  // how much single points are softened; from which contrast on an edge counts, and at least

const int searched = 24;

float Luma(vec3 color)
{
    return dot(color, vec3(0.299, 0.587, 0.114));
}

// The point so many steps from this one. Fetching is much faster than filtering where the processor draws.
vec4 Beside(int x, int y)
{
    ivec2 place = ivec2(gl_FragCoord.xy) + ivec2(x, y);
    return texelFetch(_MainTex, clamp(place, ivec2(0), textureSize(_MainTex, 0) - 1), 0);
}

void main()
{
    vec4 seen = Beside(0, 0);
    float here = Luma(seen.rgb);
    float n = Luma(Beside(0, 1).rgb);
    float s = Luma(Beside(0, -1).rgb);
    float e = Luma(Beside(1, 0).rgb);
    float w = Luma(Beside(-1, 0).rgb);
    float brightest = max(here, max(max(n, s), max(e, w)));
    float contrast = brightest - min(here, min(min(n, s), min(e, w)));
    if (contrast < max(_QualitySettings.z, brightest * _QualitySettings.y))
    {
        result = seen;
        return;
    }

    float ne = Luma(Beside(1, 1).rgb);
    float sw = Luma(Beside(-1, -1).rgb);
    float nw = Luma(Beside(-1, 1).rgb);
    float se = Luma(Beside(1, -1).rgb);

    // The edge lies across the way in which the brightness bends most.
    float bendsUp = abs(nw + sw - 2.0 * w) + 2.0 * abs(n + s - 2.0 * here) + abs(ne + se - 2.0 * e);
    float bendsAside = abs(nw + ne - 2.0 * n) + 2.0 * abs(w + e - 2.0 * here) + abs(sw + se - 2.0 * s);
    ivec2 across = bendsUp >= bendsAside ? ivec2(0, 1) : ivec2(1, 0);
    float ahead = bendsUp >= bendsAside ? n : e;
    float behind = bendsUp >= bendsAside ? s : w;
    if (abs(behind - here) > abs(ahead - here))
    {
        across = -across;
        ahead = behind;
    }

    // Along an edge that is nearly level or upright, each step of it becomes a slope that ends where the next step begins.
    float edge = (here + ahead) * 0.5;
    float change = max(abs(ahead - here) * 0.25, 0.001);
    vec2 forth = vec2(0.0);
    vec2 back = vec2(0.0);
    ivec2 way = across.yx;
    int far = 0;

    // How far the edge goes on, in steps that grow, and how its brightness ends there: first one way, then the other. A processor
    // works through a loop once even where it keeps nothing of it, so this is one loop and not two.
    while (back.x == 0.0)
    {
        far += far < 4 ? 1 : far / 2;
        ivec2 place = way * far;
        float ending = 0.5 * Luma(Beside(place.x, place.y).rgb + Beside(place.x + across.x, place.y + across.y).rgb) - edge;
        if (abs(ending) < change && far < searched)
            continue;
        if (forth.x == 0.0)
            forth = vec2(far, ending);
        else
            back = vec2(far, ending);
        way = -way;
        far = 0;
    }

    vec2 nearer = forth.x < back.x ? forth : back;
    bool isPastEdge = (here < edge) != (nearer.y < 0.0);
    float slope = isPastEdge ? 0.5 - nearer.x / (forth.x + back.x) : 0.0;

    // A point that stands out from all around it is softened.
    float around = (2.0 * (n + s + e + w) + ne + nw + se + sw) / 12.0;
    float alone = smoothstep(0.0, 1.0, clamp(abs(around - here) / contrast, 0.0, 1.0));
    result = mix(seen, Beside(across.x, across.y), max(slope, alone * alone * _QualitySettings.x));
}
