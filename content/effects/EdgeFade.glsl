// What lies in a mask thins out towards the edges of the opening.
uniform vec4 _ClipRect;
uniform float _PixelsPerUnit = 1.0;
uniform vec4 _FadeOffset;

vec4 shade()
{
    vec2 depth = min(gl_FragCoord.xy - _ClipRect.xy, _ClipRect.zw - gl_FragCoord.xy);
    vec2 shown = smoothstep(vec2(0.0), max(_FadeOffset.xy * _PixelsPerUnit, 0.01), depth);
    return tinted(texture(_MainTex, uv)) * shown.x * shown.y;
}
