// The plain look under a picture of light that lies in the world.
uniform sampler2D _Lightmap;
uniform vec4 _LightmapPlace = vec4(1.0, 1.0, 0.0, 0.0);

vec4 shade()
{
    vec4 light = texture(_Lightmap, world.xy * _LightmapPlace.xy + _LightmapPlace.zw);
    return tinted(texture(_MainTex, uv)) * vec4(light.rgb, 1.0);
}
