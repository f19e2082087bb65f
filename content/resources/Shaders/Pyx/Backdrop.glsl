@shader Pyx/Backdrop
@property _Sway 0
@property _Age 0
@pass
@fragment
uniform float _Sway;  // how far it swims, as a share of the picture
uniform float _Age;   // from 0 to 1, how much it looks like a print from long ago

// What lies behind the figures of a story, when it is more than a picture.
void main()
{
    vec2 swim = vec2(sin(_Time.x * 1.5 + uv.y * 13.0), 0.7 * sin(_Time.x * 1.1 + uv.x * 8.0));
    vec4 texel = texture(_MainTex, mix(vec2(_Sway), vec2(1.0 - _Sway), uv) + _Sway * swim);
    float light = dot(texel.rgb, vec3(0.3, 0.59, 0.11));
    float corner = smoothstep(0.35, 0.75, length(uv - 0.5));
    texel.rgb = mix(texel.rgb, light * vec3(1.06, 0.94, 0.76), 0.8 * _Age) * (1.0 - 0.7 * _Age * corner);
    result = Shown(texel, tint);
}
