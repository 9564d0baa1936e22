#include lightning.glsl

void main() {
    flash(vec3(9.0, 6.0, 3.0));
}
