// The screen effects that need the finished picture.
uniform sampler2D _Blurred;
uniform sampler2D _LastPicture;
uniform float _Blur;
uniform float _Glitch;
uniform float _Haze;
uniform float _Bloom;
uniform float _Zoom;
uniform float _Fringe;
uniform float _Motion;
uniform float _Grey;
uniform float _Seconds;
uniform vec2 _Centre;

float scatter(vec2 seed)
{
    return fract(sin(dot(seed, vec2(12.9898, 78.233))) * 43758.5453);
}

vec4 shade()
{
    vec2 at = uv;
#ifdef HAZE
    // It dies down towards the edges, where there is nothing to fetch from beyond.
    vec2 inside = smoothstep(0.0, 0.05, min(uv, 1.0 - uv));
    at += sin(uv.yx * vec2(60.0, 45.0) - _Seconds * vec2(6.2832, 4.3982)) * inside * 0.004 * _Haze;
#endif
#ifdef GLITCH
    float beat = floor(_Seconds * 18.0);
    float band = floor(uv.y * mix(9.0, 40.0, scatter(vec2(beat, floor(uv.y * 5.0)))));
    float torn = step(1.0 - 0.45 * _Glitch, scatter(vec2(band, beat)));
    at.x += torn * (scatter(vec2(beat, band)) - 0.5) * 0.14 * _Glitch;
#endif
    vec4 color = texture(_MainTex, at);
#ifdef GLITCH
    vec2 split = vec2((0.003 + 0.008 * torn) * _Glitch, 0.0);
    color.r = texture(_MainTex, at + split).r;
    color.b = texture(_MainTex, at - split).b;
#endif
#ifdef FRINGE
    vec2 outwards = (at - 0.5) * dot(at - 0.5, at - 0.5) * 0.05 * _Fringe;
    color.r = texture(_MainTex, at - outwards).r;
    color.b = texture(_MainTex, at + outwards).b;
#endif
#ifdef ZOOM
    // Each pixel starts somewhere else along its streak, so that six samples do not show as six copies.
    vec2 stride = (_Centre - at) * _Zoom * 0.03;
    float start = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584))));
    for (int i = 0; i < 5; i++)
    {
        color += texture(_MainTex, at + stride * (float(i) + start));
    }
    color /= 6.0;
#endif
#ifdef BLUR
    color = mix(color, texture(_Blurred, at), min(1.0, _Blur * 3.0));
#endif
#ifdef BLOOM
    // Added as a share of the room that is left, so that a pale sky keeps its drawing.
    vec3 spill = smoothstep(0.45, 1.0, texture(_Blurred, at).rgb) * 0.6;
    color.rgb += spill * _Bloom * (1.0 - color.rgb);
#endif
#ifdef MOTION
    color = mix(color, texture(_LastPicture, uv), _Motion);
#endif
    return vec4(mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), _Grey), color.a);
}
