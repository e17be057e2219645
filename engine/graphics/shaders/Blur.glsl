// A bell curve of nine texels read with five samples. Pass 0 goes across, pass 1 goes up.
uniform float _Spread = 1.0;

vec4 shade()
{
    vec2 along = texel * _Spread * (PASS == 0 ? vec2(1.0, 0.0) : vec2(0.0, 1.0));
    return texture(_MainTex, uv) * 0.2270
        + (texture(_MainTex, uv + along * 1.3846) + texture(_MainTex, uv - along * 1.3846)) * 0.3162
        + (texture(_MainTex, uv + along * 3.2308) + texture(_MainTex, uv - along * 3.2308)) * 0.0703;
}
