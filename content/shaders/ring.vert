// A ring on the ground that grows from its middle.
layout(location = 0) in vec3 position;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in vec4 way;        // direction, radius, width
layout(location = 4) in mat4 world;
uniform mat4 viewProjection;
uniform float _Size = 1.0, _Width = 1.0;
out vec2 uv;

void main() {
    float far = max(way.z * _Size - way.w * _Width * (1.0 - texturePlace.y), 0.0);
    uv = texturePlace;
    gl_Position = viewProjection * world * vec4(way.x * far, position.y, way.y * far, 1);
}
