vec4 shade()
{
    vec4 seen = tinted(texture(_MainTex, uv));
    return vec4(vec3(dot(seen.rgb, vec3(0.3, 0.59, 0.11))), seen.a);
}
