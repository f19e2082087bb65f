@shader Pyx/UI/Gray
@keywords CLIPPING SOFT_CLIPPING CUTOUT PLAIN
@pass
@fragment
void main()
{
    vec4 shown = Limited(MainTexel(), texture(_AlphaTex, uv).a);
    float light = dot(shown.rgb, vec3(0.299, 0.587, 0.114));
    result = Shown(vec4(vec3(light) * 0.8, shown.a), tint);
}
