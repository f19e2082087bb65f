@shader Pyx/SkitFader
@property _FadeInOut 0
@property _PatternEnable 0
@property _Color 0 0 0 1
@property _Process 1
@pass
@fragment
uniform float _FadeInOut;       // 0 uncovers the picture, 1 covers it
uniform int _PatternEnable;
uniform vec4 _Color;
uniform sampler2D _PatternTex;
uniform float _Process;         // from 0 to 1

// Covers the whole picture little by little, or one place after the other: first where the pattern is dark. Uncovering goes the same way back.
void main()
{
    float cover = _FadeInOut > 0.5 ? _Process : 1.0 - _Process;
    if (_PatternEnable == 1)
    {
        const float softness = 0.04;
        float turn = texture(_PatternTex, uv).r * (1.0 - softness);
        cover = smoothstep(turn, turn + softness, cover);
    }

    result = InAir(Tinted(vec4(cover), _Color * tint));
}
