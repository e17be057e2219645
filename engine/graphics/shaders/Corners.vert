#version 330

layout(location = 0) in vec3 cornerPosition;
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec4 cornerTint;
layout(location = 3) in vec4 cornerAdded;

uniform mat4 viewProjection;

out vec3 world;
out vec2 uv;
out vec4 tint;
out vec3 added;
out vec2 inQuad;

void main()
{
    world = cornerPosition;
    uv = cornerUv;
    tint = vec4(cornerTint.rgb * cornerTint.a, cornerTint.a);
    added = cornerAdded.rgb * cornerAdded.a * cornerTint.a;
    inQuad = cornerAdded.rg;
    gl_Position = viewProjection * vec4(cornerPosition, 1.0);
}
