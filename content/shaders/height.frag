// How far up towards the key light a thing lies, in metres.
in vec3 place;
uniform vec3 keyDirection;
out vec4 colour;

void main() {
    colour = vec4(dot(place, keyDirection));
}
