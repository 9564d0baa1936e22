// On a canvas: a band of light in the shape of a picture, halfway up the second one.
in vec3 uv;
in vec4 tint;
in vec2 second;
uniform sampler2DArray pages;
uniform sampler2D picture;
uniform int single;
out vec4 result;

void main() {
    vec4 texel = single == 1 ? textureLod(picture, uv.xy, 0.0) : textureLod(pages, uv, 0.0);
    float band = max(1.0 - 4.0 * abs(second.y - 0.5), 0.0);
    result = vec4(tint.rgb * texel.a * band * band, 0);
}
