// Draws the picture into a whirlpool around _Center and drowns it in deep water, as _Step goes from 0 to 1.
uniform vec2 _Center = vec2(0.5);
uniform float _Step = 0.0;

const int Taps = 5;
const vec3 Deep = vec3(0.07, 0.12, 0.24);

vec4 shade()
{
    vec2 aspect = vec2(texel.y / texel.x, 1.0);
    vec2 away = (uv - _Center) * aspect;
    float pull = _Step * _Step;
    vec3 sum = vec3(0.0);
    for (int tap = 0; tap < Taps; tap++)
    {
        float reach = pull * (1.0 - 0.06 * float(tap));
        float turn = reach * 2.2 / (0.6 + length(away));
        vec2 from = mat2(cos(turn), -sin(turn), sin(turn), cos(turn)) * away * (1.0 - 0.75 * reach);
        sum += texture(_MainTex, _Center + from / aspect).rgb;
    }

    return vec4(mix(sum / float(Taps), Deep, 0.85 * pull), 1.0) * tint.a;
}
