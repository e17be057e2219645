// A light that runs along the inner edge of a letter or an icon.
uniform vec4 _BorderColor = vec4(1.0);
uniform float _UnScaleTime;

vec4 shade()
{
    vec4 picture = texture(_MainTex, uv);
    vec2 reach = 2.0 * max(texel, fwidth(uv));
    float inside = min(
        min(texture(_MainTex, uv + reach).a, texture(_MainTex, uv - reach).a),
        min(texture(_MainTex, uv + vec2(reach.x, -reach.y)).a, texture(_MainTex, uv - vec2(reach.x, -reach.y)).a));
    float wave = 0.65 + 0.35 * sin((gl_FragCoord.x + gl_FragCoord.y) * 0.06 - _UnScaleTime * 4.0);
    vec4 plain = tinted(picture);
    return vec4(mix(plain.rgb, _BorderColor.rgb * plain.a, (1.0 - inside) * wave * _BorderColor.a), plain.a);
}
