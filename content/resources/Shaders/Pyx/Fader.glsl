@shader Pyx/Fader
@property _Color 0 0 0 1
@property _Process 0
@property _FadeInOut 1
@property _PatternEnable 0
@property _PatternTex white
@pass
@depth off
@fragment
uniform vec4 _Color;
uniform float _Process;
uniform float _FadeInOut;
uniform float _PatternEnable;
uniform sampler2D _PatternTex;

const float Edge = 0.15;

void main()
{
    float covered = _Process;
    if (_PatternEnable > 0.0)
        covered = clamp((_Process * (1.0 + Edge) - texture(_PatternTex, uv).r) / Edge, 0.0, 1.0);
    float alpha = _Color.a * (_FadeInOut > 0.0 ? covered : 1.0 - covered);
    result = InAir(vec4(_Color.rgb * alpha, alpha));
}
