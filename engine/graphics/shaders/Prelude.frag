// Stands before every shader. All colours here are already multiplied by their alpha.

in vec3 world;
in vec2 uv;
in vec4 tint;
in vec3 added;

// Of a mesh that marks its corners: from 0,0 at the bottom left of the quad to 1,1.
in vec2 inQuad;

uniform sampler2D _MainTex;
uniform vec2 texel;

out vec4 result;

vec4 tinted(vec4 picture)
{
    return picture * tint + vec4(added * picture.a, 0.0);
}

// Of such a mesh: the lowest and the highest texture point of the quad, beyond which lie its neighbours in the atlas.
vec4 quadUvs()
{
    vec2 size = fwidth(uv) / max(fwidth(inQuad), 1e-6);
    return vec4(uv - inQuad * size, uv + (1.0 - inQuad) * size);
}

vec4 shade();

void main()
{
    result = shade();
}
