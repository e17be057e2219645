// The plain look under a colour of the material's own.
uniform vec4 _TintColor = vec4(1.0);

vec4 shade()
{
    return tinted(texture(_MainTex, uv)) * vec4(_TintColor.rgb, 1.0) * _TintColor.a;
}
