// The old picture goes out of focus as it gives way, so that its texts don't mix with new ones. Unchanged parts stay sharp.
in vec2 uv;
uniform sampler2D source, _Before, _Soft;
uniform float _Left;
out vec4 colour;

float change(vec2 at) {
    vec3 difference = abs(texture(source, at).rgb - texture(_Before, at).rgb);
    return max(difference.r, max(difference.g, difference.b));
}

void main() {
    // Looks further than the strokes of a letter: if a stroke is as dark as the new picture there, its surroundings tell.
    vec2 far = vec2(0.006, 0.0034), other = vec2(far.x, -far.y);
    float changed = max(change(uv), max(max(change(uv - far), change(uv + far)), max(change(uv - other), change(uv + other)))),
        blur = smoothstep(0.02, 0.12, changed) * min(1.0, (1.0 - _Left) * 4.0);
    vec3 old = mix(texture(_Before, uv).rgb, texture(_Soft, uv).rgb, blur);
    colour = vec4(mix(texture(source, uv).rgb, old, _Left), 1.0);
}
