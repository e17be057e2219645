// A mirrored picture that the water hardly moves.
uniform float _Seconds;

vec4 shade()
{
    float sway = sin(uv.y * 170.0 + _Seconds * 1.7) * 0.0011 + sin(uv.y * 61.0 - _Seconds) * 0.0008;
    return tinted(texture(_MainTex, uv + vec2(sway, 0.0)));
}
