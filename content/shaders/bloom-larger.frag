// Adds the softened glow of the next smaller step to that of this step.
in vec2 uv;
uniform sampler2D source, _BloomTex;
uniform vec2 texel;
uniform float _SampleScale = 1.0;
out vec4 colour;

void main() {
    vec2 far = texel * _SampleScale * 0.5, other = vec2(far.x, -far.y);
    colour = texture(_BloomTex, uv) + (texture(source, uv - far) + texture(source, uv + far)
        + texture(source, uv - other) + texture(source, uv + other)) * 0.25;
}
