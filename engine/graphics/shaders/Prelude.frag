// Stands before every shader. All colours here are already multiplied by their alpha.

in vec3 world;
in vec2 uv;
in vec4 tint;
in vec3 added;

uniform sampler2D _MainTex;
uniform vec2 texel;

out vec4 result;

vec4 tinted(vec4 picture)
{
    return picture * tint + vec4(added * picture.a, 0.0);
}

vec4 shade();

void main()
{
    result = shade();
}
