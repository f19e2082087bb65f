@shader Pyx/ProjectedLight
@keywords COPIED_DEPTH_TEXTURE
@queue 2600
@property _Strength 1
@property _Drift 0 0
@pass
@blend DstColor One
@depth off
@vertex
void main()
{
    // Wherever it stands, it covers the picture: what it falls on is found by its depth.
    PassOn();
    gl_Position = vec4(inUv1 * 2.0 - 1.0, 0.0, 1.0);
}
@fragment
uniform sampler2D _CopiedDepthTexture;
uniform vec4 _CopiedDepthTexture_ZParam;
uniform mat4 _WrapTextureProjector_Matrix;
uniform float _Strength;
uniform vec2 _Drift;  // how far the pattern has moved on, in patterns

void main()
{
    result = vec4(0.0);
#ifdef COPIED_DEPTH_TEXTURE
    vec2 seen = PicturePlace();
    float distance = 1.0 / (_CopiedDepthTexture_ZParam.z * texture(_CopiedDepthTexture, seen).r + _CopiedDepthTexture_ZParam.w);
    vec2 aside = (seen * 2.0 - 1.0) / vec2(_Projection[0][0], _Projection[1][1]);
    vec3 place = _CameraPlace.xyz + vec3(aside, 1.0) * distance * mat3(_View);
    vec3 normal = normalize(cross(dFdy(place), dFdx(place)));

    // Light adds to a sheet what the sheet throws back of it. The pattern ends within its edges, so it can be laid side by side.
    vec2 pattern = (_WrapTextureProjector_Matrix * vec4(place, 1.0)).xy + _Drift;
    vec4 light = textureLod(_MainTex, fract(pattern), 0.0);
    result.rgb = light.rgb * LampLight(place, normal) * _Strength;
#endif
}
