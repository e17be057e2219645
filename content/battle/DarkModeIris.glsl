// Cuts a hole of radius _Step around _Center into the picture; with _Invent only the hole is kept.
uniform vec2 _Center = vec2(0.5);
uniform float _Step = 0.0;
uniform float _Invent = 0.0;

vec4 shade()
{
    float away = length((uv - _Center) * vec2(texel.y / texel.x, 1.0));
    float outside = smoothstep(_Step - 0.08, _Step, away);
    return vec4(texture(_MainTex, uv).rgb, 1.0) * mix(outside, 1.0 - outside, _Invent) * tint.a;
}
