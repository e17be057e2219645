vec4 shade()
{
    return tinted(texture(_MainTex, uv));
}
