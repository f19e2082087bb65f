@shader Hidden/Pyx/CopiedDepthTexture
@pass
@blend off
@depth write
@fragment
void main()
{
    gl_FragDepth = texture(_MainTex, uv).r;
}
