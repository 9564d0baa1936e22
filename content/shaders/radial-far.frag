#include radial.glsl
out vec4 colour;

void main() {
    colour = drawnOut(0.12 * _RBParams.z);
}
