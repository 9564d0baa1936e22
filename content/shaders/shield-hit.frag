// A hit on a shield: the edges of its cells light up in a wave that runs out from it, and the ship can be seen through them.
in vec3 place;
flat in int which;
const int several = 32;
uniform mat4 _HitVPMat[several];     // brings the whole shell, seen from the hit, to -0.5 to 0.5
uniform vec4 _ShieldParam[several];  // width of the wave, distance from the hit, strength
uniform vec4 _FxColor[several];
out vec4 colour;

// Distance to the nearest edge of a honeycomb with cells of width 1.
float comb(vec2 p) {
    const vec2 s = vec2(1, 1.7320508);
    vec2 a = mod(p, s) - s * 0.5, b = mod(p - s * 0.5, s) - s * 0.5;
    vec2 c = abs(dot(a, a) < dot(b, b) ? a : b);
    return 0.5 - max(c.x, dot(c, s * 0.5));
}

void main() {
    vec2 p = (_HitVPMat[which] * vec4(place, 1)).xy;
    vec4 param = _ShieldParam[which];
    float away = length(p), front = param.y, past = (away - front) / max(param.x, 0.01);
    float wave = exp(-past * past);
    float wake = smoothstep(front, front - 0.2, away) * 0.35;
    float cells = smoothstep(0.09, 0.02, comb(p * 26.0)) + 0.06;
    float flash = exp(-away * away * 400.0) * 2.0;
    colour = vec4(_FxColor[which].rgb * param.z * param.z * ((wave + wake) * cells * 1.4 + flash), 0);
}
