// Scenery seen through hot air. It stands still where it meets the ground.
uniform vec4 _LevelTime;

vec4 shade()
{
    float rise = smoothstep(1.0, 14.0, world.y);
    float sway = sin(world.y * 1.3 - _LevelTime.y * 4.0) + 0.6 * sin(world.y * 2.9 + world.x * 0.2 - _LevelTime.y * 6.5);
    return tinted(texture(_MainTex, uv + vec2(sway * rise * 2.2 * texel.x, 0.0)));
}
