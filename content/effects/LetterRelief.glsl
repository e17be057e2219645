// Letters that stand out: each is lit from above, and darkens towards its own foot.
uniform vec4 _FootColor = vec4(0.0, 0.0, 0.0, 0.5);

vec4 shade()
{
    vec4 letter = quadUvs();
    float above = texture(_MainTex, clamp(uv + vec2(0.0, 1.5 * texel.y), letter.xy, letter.zw)).a;
    vec4 plain = tinted(texture(_MainTex, uv));
    vec3 body = mix(plain.rgb, _FootColor.rgb * plain.a, _FootColor.a * (1.0 - inQuad.y));
    return vec4(mix(body, vec3(plain.a), 0.6 * (1.0 - above)), plain.a);
}
