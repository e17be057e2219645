// The screen effects that are only laid over the picture.
uniform vec4 _Flash;
uniform vec4 _Rim;

vec4 shade()
{
    vec4 rim = _Rim * smoothstep(0.25, 0.72, length(uv - 0.5));
    return _Flash + rim * (1.0 - _Flash.a);
}
