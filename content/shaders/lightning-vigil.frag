#include lightning.glsl

void main() {
    flash(vec3(5.0, 4.0, 8.0));
}
