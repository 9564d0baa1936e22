#include radial.glsl
uniform sampler2D _RBHalfTexture1, _RBHalfTexture2;
out vec4 colour;

// Sharp in the middle, then the short streaks, then the long ones.
void main() {
    float far = length(uv - _RBParams.xy) - _RBParams.w;
    vec4 c = mix(texture(source, uv), texture(_RBHalfTexture1, uv), smoothstep(0.0, 0.2, far));
    colour = mix(c, texture(_RBHalfTexture2, uv), smoothstep(0.15, 0.6, far));
}
