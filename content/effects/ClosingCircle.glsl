// A ring around a point of the screen; its place and its width are in pixels.
uniform vec2 _Centre;
uniform float _Width = 100.0;

vec4 shade()
{
    float away = 2.0 * length(gl_FragCoord.xy - _Centre) / _Width;
    return tinted(texture(_MainTex, uv)) * smoothstep(0.8, 0.84, away) * (1.0 - smoothstep(0.96, 1.0, away));
}
