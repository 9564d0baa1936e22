// A plain colour: that of the vertices, times "_Color".
in vec4 light;
uniform vec4 _Color = vec4(1);
out vec4 colour;

void main() {
    vec4 c = light * _Color;
    colour = vec4(c.rgb * c.a, c.a);
}
