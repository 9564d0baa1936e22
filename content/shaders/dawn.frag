#include noise.glsl
// The rim of a world between day and night, seen on a flight from its night towards the light.
in vec2 uv;
uniform sampler2D map;
uniform float aspect;
uniform float flown;             // how far the flight has come; 1 is once around
uniform float sun;               // how far the sun has come up
uniform float time;
out vec4 colour;

const float around = 8.0;        // the length of the map, and its width
const float width = 4.8;

const float rim = 0.49;

vec4 world(vec2 ground) {
    return textureLod(map, vec2(ground.x / width + 0.5, fract(ground.y / around)), 0.0);
}

float star(vec2 p, float cells, float rare) {
    vec2 cell = floor(p * cells);
    float chance = hash(vec3(cell, cells));
    if (chance <= rare) return 0.0;
    float bright = hash(vec3(cell, 5.1));
    vec2 at = (cell + 0.2 + 0.6 * vec2(hash(vec3(cell, 1.3)), hash(vec3(cell, 2.7)))) / cells;
    float twinkle = 0.86 + 0.14 * sin(time * (0.7 + 2.0 * bright) + bright * 40.0);
    return (0.35 + 0.65 * bright) * twinkle * smoothstep(0.05, 0.0, length(p - at) * cells - 0.02);
}

// Lamps in the streets: some cells of a grid on the ground have one.
float lamps(vec2 ground, float cells, float seed) {
    vec2 grid = ground * cells;
    float row = mod(floor(grid.y), around * cells);
    grid.x += 17.0 * hash(vec3(row, seed, 2.0));
    vec2 cell = vec2(floor(grid.x), row);
    float lamp = hash(vec3(cell, seed));
    if (lamp < 0.6) return 0.0;
    vec2 at = vec2(hash(vec3(cell, 3.0 + seed)), hash(vec3(cell, 4.0 + seed))) * 0.6 + 0.2;
    return smoothstep(0.30, 0.05, length(fract(grid) - at)) * lamp;
}

void main() {
    float x = (uv.x - 0.5) * aspect, y = 1.0 - uv.y;
    float edge = rim - 0.2 * x * x, above = y - edge;
    vec3 violet = vec3(0.34, 0.30, 0.95), amber = vec3(1.0, 0.46, 0.22), white = vec3(1.0, 0.93, 0.86);
    vec3 side = mix(violet, amber, smoothstep(-0.26, 0.26, x));
    vec2 toSun = vec2(x, y - rim - 0.006 - 0.012 * sun);
    float light = 0.8 + 0.28 * sun;
    vec3 c;

    if (above >= 0.0) {
        // The sky: black, a breath of colour towards the rim, and stars that the dawn drowns.
        c = vec3(0.006, 0.007, 0.014);
        float cloud = world(vec2(x * 3.0, y * 3.0 + 0.3 * flown)).r;
        c += vec3(0.05, 0.025, 0.06) * smoothstep(0.42, 0.8, cloud) * smoothstep(0.55, 0.0, abs(above - 0.16));
        float drowned = smoothstep(0.01, 0.16, above);
        c += (star(vec2(x, y), 34.0, 0.90) + 0.7 * star(vec2(x, y), 70.0, 0.93) + 0.4 * star(vec2(x, y), 120.0, 0.95)) * drowned;
        c += light * side * 0.42 * exp(-above * 30.0) * (0.45 + 0.55 * exp(-abs(x) * 3.0));
        c += light * mix(white, side, smoothstep(0.04, 0.3, abs(x))) * 2.4 * exp(-above * 240.0) * exp(-abs(x) * 3.5);
        float far = length(toSun * vec2(0.85, 1.1));
        c += light * (white * 6.0 * exp(-far * far * 3800.0) + vec3(1.0, 0.86, 0.72) * 1.15 * exp(-far * 38.0) + vec3(0.85, 0.58, 0.70) * 0.32 * exp(-far * 11.0));
    } else {
        // The ground, spread out to the rim.
        float near = -above, depth = 0.42 / (near + 0.085);
        vec2 ground = vec2(x * (0.35 + depth), depth * 0.95) * 1.5;
        ground.y += flown * around;
        vec4 here = world(ground);
        float land = here.r, clouds = world(ground + vec2(0.0, 0.9 + 0.25 * sin(flown * 6.2831853))).g;
        c = mix(vec3(0.007, 0.010, 0.026), vec3(0.020, 0.019, 0.034), smoothstep(0.45, 0.6, land));
        c += vec3(0.022, 0.029, 0.070) * smoothstep(0.5, 0.78, clouds);

        // Cities lie along coasts and roads.
        float coast = smoothstep(0.045, 0.0, abs(land - 0.5)) + 0.7 * smoothstep(0.03, 0.0, abs(here.b - 0.5));
        float town = smoothstep(0.44, 0.66, here.a);
        float strength = (1.5 * town * coast + 0.35 * town * town + 0.32 * coast * coast) * smoothstep(0.0, 0.04, near);
        if (strength > 0.01) {
            float fine = lamps(ground, 85.0, 9.0) + lamps(ground, 145.0, 10.0) + lamps(ground, 205.0, 11.0);
            float clear = 1.0 - 0.8 * smoothstep(0.56, 0.76, clouds);
            c += vec3(1.0, 0.66, 0.34) * fine * strength * clear;
        }

        // The light that comes over the rim.
        float dusk = exp(-near * 15.0);
        c += light * mix(vec3(0.13, 0.09, 0.22), vec3(0.30, 0.14, 0.08), smoothstep(-0.2, 0.25, x)) * dusk * (0.6 + 0.7 * exp(-abs(x) * 3.5));
        c += light * mix(white, side, smoothstep(0.04, 0.3, abs(x))) * 1.5 * exp(-near * 150.0) * exp(-abs(x) * 4.0);
        c += light * white * 0.28 * exp(-length(toSun * vec2(0.75, 1.6)) * 17.0);
    }
    c = 1.0 - exp(-c * 1.35);
    colour = vec4(pow(c, vec3(0.80)) + (hash(vec3(gl_FragCoord.xy, 1.0)) - 0.5) / 160.0, 1);
}
