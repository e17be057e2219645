// For a WayEdgeRenderer: pass 0 blurs, across or upwards; 1 leaves the glow around the shape; 2 fills it.
uniform float _BlurSize = 1.0;
uniform float _OutSize = 1.0;
uniform sampler2D _BlurTex;

vec4 shade()
{
    if (PASS == 2)
        return vec4(1.0);
    if (PASS == 1)
        return vec4(clamp(texture(_BlurTex, uv).r * 2.0 * _OutSize, 0.0, 1.0) * (1.0 - texture(_MainTex, uv).r));
    vec2 along = texel * abs(_BlurSize) * (_BlurSize > 0.0 ? vec2(1.0, 0.0) : vec2(0.0, 1.0));
    return texture(_MainTex, uv) * 0.2270
        + (texture(_MainTex, uv + along * 1.3846) + texture(_MainTex, uv - along * 1.3846)) * 0.3162
        + (texture(_MainTex, uv + along * 3.2308) + texture(_MainTex, uv - along * 3.2308)) * 0.0703;
}
