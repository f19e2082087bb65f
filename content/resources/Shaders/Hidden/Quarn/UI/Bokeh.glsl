@shader Hidden/Quarn/UI/Bokeh
@keywords CLIPPING SOFT_CLIPPING
@property _Rate 1

// The first pass shrinks and blurs a picture, the second blurs it again and lays it over the sharp one.
uniform float _Rate;

vec4 Blurred()
{
    const int taps = 28;
    const float radius = 5.0;
    vec2 reach = _Rate * radius / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    for (int i = 0; i < taps; i++)
    {
        float turn = float(i) * 2.39996;
        sum += texture(_MainTex, uv + vec2(cos(turn), sin(turn)) * reach * sqrt((float(i) + 0.5) / float(taps)));
    }
    return sum / float(taps);
}

@pass
@blend off
@depth off
@fragment
void main()
{
    result = Blurred();
}

@pass
@depth off
@fragment
void main()
{
    // Half the resolution is lost at once, so the blurred picture comes in while it is still hardly blurred.
    result = Blurred() * min(_Rate * 4.0, 1.0);
}
