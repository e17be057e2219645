// The picture, each point taken from where _Offsets sends it.
uniform sampler2D _Offsets;
uniform float _Strength;

vec4 shade()
{
    vec2 offset = (texture(_Offsets, uv).rg - 0.5) * 2.0 * _Strength;
    return texture(_MainTex, uv + offset);
}
