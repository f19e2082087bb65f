@shader Copy
@pass
@blend off
@depth off
@fragment
void main()
{
    result = texture(_MainTex, uv);
}
