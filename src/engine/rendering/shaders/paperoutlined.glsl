@shader PaperOutlined
@queue 2000
@property _Color 1 1 1 1
@property _OutlineColor 0.97 0.96 0.93 1
@property _OutlineWidth 0.01
@pass
@blend off
@depth test write
@vertex
void main() { PassOnLit(); }
@fragment
uniform vec4 _Color;
void main()
{
    result = OfThing(Fogged(vec4(Sheet(tint * _Color) * PaperLight(), 1.0)), 0.0);
}
@pass
@blend off
@depth test write
@vertex
uniform float _OutlineWidth;
void main()
{
    PassOnLit();

    // Behind the figure and a little wider, it shows only around the figure itself.
    vec4 place = _View * vec4(worldPlace, 1.0);
    place.xy += (mat3(_View) * normalize(worldNormal)).xy * _OutlineWidth;
    gl_Position = _Projection * place;
    gl_Position.z += 0.002 * gl_Position.w;
}
@fragment
uniform vec4 _OutlineColor;
uniform float _OutlineWidth;

// A sheet is as large as its picture and cannot grow, but what is cut out of it can.
float AlphaAround()
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    float texels = abs(determinant(mat2(dFdx(uv) * size, dFdy(uv) * size)));
    vec2 reach = _OutlineWidth * sqrt(texels / length(cross(dFdx(worldPlace), dFdy(worldPlace)))) / size;
    float alpha = 0.0;
    for (int i = 0; i < 12; i++)
    {
        float way = float(i) * 0.5235988;
        alpha = max(alpha, texture(_MainTex, uv + reach * vec2(cos(way), sin(way))).a);
    }

    return max(alpha, MainTexel().a);
}

void main()
{
    if (AlphaAround() < 0.5)
        discard;
    result = OfThing(Fogged(vec4(_OutlineColor.rgb * PaperLight(), 1.0)), 0.0);
}
@pass shadow
@blend off
@depth test write
@fragment
void main() { CastShadow(); }
