@shader Hidden/Pyx/ImageEffect/HSV
@pass
@blend off
@depth off
@fragment
uniform vec4 _HSV;  // turns of the colour circle; how much is left of saturation and brightness
void main()
{
    // Turning a colour about the grey diagonal changes its hue and keeps its brightness.
    vec4 seen = Finished(texture(_MainTex, uv));
    float angle = _HSV.x * 6.2831853;
    vec3 axis = vec3(0.57735027);
    vec3 turned = seen.rgb * cos(angle) + cross(axis, seen.rgb) * sin(angle) + axis * dot(axis, seen.rgb) * (1.0 - cos(angle));
    vec3 grey = vec3(dot(turned, vec3(0.299, 0.587, 0.114)));
    result = vec4(mix(grey, turned, _HSV.y) * _HSV.z, seen.a);
}
