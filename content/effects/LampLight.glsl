// Laid over a picture, it leaves of it what the lamps of a ScreenLightCamera show.
uniform sampler2D _ScreenLightTex;

vec4 shade()
{
#ifdef ENABLE_SCREENLIGHT
    return vec4(texture(_ScreenLightTex, uv).rrr, 1.0);
#else
    return vec4(1.0);
#endif
}
