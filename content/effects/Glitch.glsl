// A bad signal: rows slip sideways and drop out, and the colours part. _Step runs from 1, torn, to 0, whole.
uniform float _Step = 1.0;

float noise(float seed)
{
    return fract(sin(seed * 12.9898) * 43758.5453);
}

vec4 shade()
{
    float row = noise(floor(gl_FragCoord.y / 5.0) + floor(_Step * 12.0) * 7.0);
    vec2 slip = vec2((row - 0.5) * _Step * 16.0 * texel.x, 0.0);
    vec4 picture = texture(_MainTex, uv);

    // Only the colours slip, within the outline, because the neighbours in the atlas lie close.
    picture.rb = min(vec2(texture(_MainTex, uv + slip).r, texture(_MainTex, uv - slip).b), picture.aa);
    return tinted(picture) * step(_Step * 0.5, row);
}
