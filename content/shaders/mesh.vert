// Draws a mesh once for each of its places.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in vec4 extra;  // a colour, unless the mesh says otherwise
layout(location = 4) in mat4 world;
layout(location = 8) in vec4 state;  // hit flash, damage, dissolving (below 0: how clear), light
uniform mat4 viewProjection;
out vec3 place, facing, onShip;
out vec2 uv;
centroid out vec2 uvInside;          // never beyond the edge of a face, where the texture holds other things
out vec4 condition, light;
flat out int which;                  // index of the thing in this call, for shaders that read the values of several

void main() {
    vec4 inWorld = world * vec4(position, 1);
    place = inWorld.xyz;
    onShip = position;
    facing = mat3(world) * normal;
    uv = uvInside = texturePlace;
    condition = state;
    light = extra;
    which = gl_InstanceID;
    gl_Position = viewProjection * inWorld;
}
