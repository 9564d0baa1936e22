// A plain colour: that of the vertices, times "_Color" where it is set.
in vec4 light;
uniform vec4 _Color;
out vec4 colour;

void main() {
    vec4 c = light * (_Color == vec4(0) ? vec4(1) : _Color);
    colour = vec4(c.rgb * c.a, c.a);
}
