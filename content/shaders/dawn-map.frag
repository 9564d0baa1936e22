#include noise.glsl
// The world below the dawn, painted once: land, clouds, the coasts of lakes, towns. It ends where it begins, so that
// a flight over it never comes to an end.
in vec2 uv;
out vec4 colour;

const float around = 8.0, width = 4.8;

void main() {
    float x = (uv.x - 0.5) * width, turn = uv.y * 6.2831853, r = around / 6.2831853;
    vec3 at = vec3(x, r * cos(turn), r * sin(turn));
    colour = vec4(
        layers(at * 0.9 + 7.0, 6),
        layers(at * vec3(1.1, 2.0, 2.0) + 21.0, 6),
        layers(at * 2.1 + 31.0, 5),
        layers(at * 2.6 + 12.0, 4));
}
