// One step down: the middle counts as much as its four corners.
in vec2 uv;
uniform sampler2D source;
uniform vec2 texel;
uniform float _SampleScale = 1.0;
out vec4 colour;

void main() {
    vec2 far = texel * _SampleScale, other = vec2(far.x, -far.y);
    colour = (texture(source, uv) * 4.0 + texture(source, uv - far) + texture(source, uv + far)
        + texture(source, uv - other) + texture(source, uv + other)) / 8.0;
}
