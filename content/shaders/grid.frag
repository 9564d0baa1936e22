// A grid of light on the ground, in squares of 20 metres. It fades in the distance and to the sides.
in vec3 place;
in vec2 uv;
uniform float _GridAlpha = 0.0;
out vec4 colour;

void main() {
    if (_GridAlpha <= 0.0)
        discard;
    vec2 at = place.xz / 20.0, blur = max(fwidth(at), 0.0005);
    vec2 lines = smoothstep(blur * 1.5 + 0.012, blur * 0.3, abs(fract(at - 0.5) - 0.5)) * min(vec2(1), 0.06 / blur);
    float edge = smoothstep(0.5, 0.15, abs(uv.x - 0.5)) * smoothstep(0.0, 0.6, uv.y) * smoothstep(1.0, 0.86, uv.y);
    // The grid grows out of the distance towards the ships.
    float there = smoothstep(0.0, 0.25, _GridAlpha * 1.25 - uv.y);
    colour = vec4(vec3(1.3, 0.95, 0.5) * max(lines.x, lines.y) * edge * there * 0.34, 0);
}
