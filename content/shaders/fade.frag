in vec2 uv;
uniform sampler2D source;
uniform float _Fade;
out vec4 colour;

void main() {
    vec4 c = texture(source, uv);
    colour = vec4(c.rgb * (1.0 - clamp(_Fade, 0.0, 1.0)), c.a);
}
