// On a canvas: light where a gauge ends. The height of "second" holds the brightness and the level of the gauge, 12 bits each.
in vec3 uv;
in vec4 tint;
in vec2 second;
uniform sampler2DArray pages;
uniform sampler2D picture;
uniform int single;
out vec4 result;

void main() {
    vec4 texel = single == 1 ? textureLod(picture, uv.xy, 0.0) : textureLod(pages, uv, 0.0);
    float bright = floor(second.y / 4096.0), full = second.y - bright * 4096.0;
    float near = max(1.0 - 5.0 * abs(second.x - full / 4095.0), 0.0);
    result = vec4(tint.rgb * texel.a * near * near * bright / 4095.0, 0);
}
