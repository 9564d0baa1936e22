in vec2 uv;
uniform sampler2D source;
uniform float _Alpha;
out vec4 colour;

void main() {
    colour = vec4(texture(source, uv).rgb, 1.0) * _Alpha;
}
