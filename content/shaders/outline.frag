uniform vec4 _FxColor = vec4(1);
out vec4 colour;

void main() {
    colour = vec4(_FxColor.rgb * 1.4, 1);
}
