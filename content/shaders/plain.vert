layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 tint;
uniform mat4 world, viewProjection;
out vec3 place;
out vec2 uv;
out vec4 light;

void main() {
    place = (world * vec4(position, 1)).xyz;
    uv = texturePlace;
    light = tint;
    gl_Position = viewProjection * vec4(place, 1);
}
