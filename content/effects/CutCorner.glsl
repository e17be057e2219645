// What lies in a mask keeps clear of the cut corner of the panel around it.
uniform vec4 _ClipRect;
uniform float _PixelsPerUnit = 1.0;
uniform float _Cut;

vec4 shade()
{
    vec2 corner = _ClipRect.zw - gl_FragCoord.xy;
    float depth = (corner.x + corner.y - _Cut * _PixelsPerUnit) * 0.7071;
    return tinted(texture(_MainTex, uv)) * clamp(depth + 0.5, 0.0, 1.0);
}
