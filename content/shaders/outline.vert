// Makes a form larger, by the same number of pixels everywhere.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 4) in mat4 world;
uniform mat4 viewProjection;
uniform vec2 screen;
uniform float _FxThickness = 5.0;
out vec3 place, facing;

void main() {
    place = (world * vec4(position, 1)).xyz;
    facing = mat3(world) * normal;
    gl_Position = viewProjection * vec4(place, 1);
    vec2 out_ = (viewProjection * vec4(facing, 0)).xy;
    gl_Position.xy += normalize(out_ + 1e-6) * _FxThickness / 640.0 * vec2(screen.y / screen.x, 1) * gl_Position.w;
}
