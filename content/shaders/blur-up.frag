// One step up: the smaller picture, softened, with a trace of the larger one.
in vec2 uv;
uniform sampler2D source, _BlurTex;
uniform vec2 texel;
uniform float _SampleScale = 1.0;
out vec4 colour;

void main() {
    vec2 far = texel * _SampleScale * 0.5, other = vec2(far.x, -far.y);
    vec4 soft = (texture(source, uv - far) + texture(source, uv + far)
        + texture(source, uv - other) + texture(source, uv + other)) * 0.25;
    colour = mix(soft, texture(_BlurTex, uv), 0.03);
}
