// Land in the sea, after a picture of its shore with six points to a cell: red is how far it is to the shore, green how far to the
// land without its beach. Bands of shallow water lie around it, and a cliff on its south side.
uniform vec4 _Land;
uniform vec4 _Mark;
uniform vec4 _Cliff;
uniform vec4 _Sea = vec4(0.247, 0.561, 0.627, 1.0);

// Of the bands and of what lies about, where cells are small.
uniform float _Scale = 1.0;

const vec3 SHALLOW = vec3(0.337, 0.655, 0.682), FOAM = vec3(0.549, 0.796, 0.769);

// Mixed here: a card may do it in so few steps from one point to the next that the shore shows them.
vec2 inland(vec2 place)
{
    ivec2 last = textureSize(_MainTex, 0) - 1;
    vec2 at = clamp(place * vec2(last + 1) - 0.5, vec2(0.0), vec2(last)), part = fract(at);
    ivec2 low = ivec2(at), high = min(low + 1, last);
    vec2 below = mix(texelFetch(_MainTex, low, 0).rg, texelFetch(_MainTex, ivec2(high.x, low.y), 0).rg, part.x);
    vec2 above = mix(texelFetch(_MainTex, ivec2(low.x, high.y), 0).rg, texelFetch(_MainTex, high, 0).rg, part.x);
    return mix(below, above, part.y) * 2.0 - 1.0;
}

vec2 scattered(vec2 cell)
{
    return fract(sin(vec2(dot(cell, vec2(127.1, 311.7)), dot(cell, vec2(269.5, 183.3)))) * 43758.5453);
}

// A short wavy stroke around a point, all in cells.
float stroke(vec2 off, float halfLength, float soft)
{
    float wave = abs(off.y - 0.03 * sin(off.x * 26.0)) - 0.014;
    return (1.0 - smoothstep(-soft, soft, wave)) * step(abs(off.x), halfLength);
}

vec4 shade()
{
    vec2 cells = vec2(textureSize(_MainTex, 0)) / 6.0, place = uv * cells / _Scale, cell = floor(place);
    vec2 shore = inland(uv);
    float soft = max(fwidth(place.x), 0.002), edge = soft * _Scale;
    float beyond = inland(uv + vec2(0.0, 0.075 * _Scale) / cells).r;

    // What lies about in a cell, well away from its rim.
    vec2 chance = scattered(cell), off = place - cell - 0.25 - chance * 0.5;
    float streak = stroke(off, 0.13, soft);
    float pebble = 1.0 - smoothstep(-soft, soft, length(off * vec2(1.0, 1.6)) - 0.03 - chance.x * 0.03);

    // The beach is washed up in tongues, never along a ruler.
    vec2 wash = sin(place.yx * 2.3 + sin(place * 1.7) * 1.9) + 0.6 * sin(place.yx * 5.1 + place * 1.3);
    float beach = shore.y + (0.2 + 0.055 * (wash.x + wash.y)) * _Scale;

    vec4 ground = mix(_Land, _Mark, 0.3 * smoothstep(edge, -edge, beach));
    ground = mix(ground, _Mark, (chance.y < 0.5 ? streak : pebble) * step(0.2, shore.y + 0.3));
    vec4 water = mix(_Sea, vec4(SHALLOW, 1.0), streak * step(chance.x, 0.3) * step(shore.x, -0.9));
    water = mix(water, vec4(SHALLOW, 1.0), smoothstep(-edge, edge, shore.x + 0.3 * _Scale));
    water = mix(water, vec4(FOAM, 1.0), smoothstep(-edge, edge, shore.x + 0.14 * _Scale));
    water = mix(water, _Cliff, smoothstep(-edge, edge, beyond));
    return tinted(mix(water, ground, smoothstep(-edge, edge, shore.x)));
}
