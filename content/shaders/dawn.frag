#include noise.glsl
// The rim of a world between day and night, seen from its dark side. Painted once, then it is a picture.
in vec2 uv;
uniform float aspect;
out vec4 colour;

const float rim = 0.49;

float star(vec2 p, float cells, float rare) {
    vec2 cell = floor(p * cells);
    float chance = hash(vec3(cell, cells));
    vec2 at = (cell + 0.2 + 0.6 * vec2(hash(vec3(cell, 1.3)), hash(vec3(cell, 2.7)))) / cells;
    float far = length(p - at) * cells;
    return chance > rare ? (0.35 + 0.65 * hash(vec3(cell, 5.1))) * smoothstep(0.05, 0.0, far - 0.02) : 0.0;
}

void main() {
    float x = (uv.x - 0.5) * aspect, y = 1.0 - uv.y;
    float edge = rim - 0.2 * x * x, above = y - edge;
    vec3 violet = vec3(0.34, 0.30, 0.95), amber = vec3(1.0, 0.46, 0.22), white = vec3(1.0, 0.93, 0.86);
    vec3 side = mix(violet, amber, smoothstep(-0.26, 0.26, x));
    vec2 sun = vec2(x, y - rim - 0.012);

    // The sky: black, a breath of colour towards the rim, and stars that the dawn drowns.
    vec3 c = vec3(0.006, 0.007, 0.014);
    float cloud = layers(vec3(x * 3.0, y * 3.0, 4.0), 6);
    c += vec3(0.05, 0.025, 0.06) * smoothstep(0.42, 0.8, cloud) * smoothstep(0.55, 0.0, abs(above - 0.16));
    float drowned = smoothstep(0.01, 0.16, above);
    c += (star(vec2(x, y), 34.0, 0.90) + 0.7 * star(vec2(x, y), 70.0, 0.93) + 0.4 * star(vec2(x, y), 120.0, 0.95)) * drowned;
    c += side * 0.42 * exp(-max(above, 0.0) * 30.0) * (0.45 + 0.55 * exp(-abs(x) * 3.0));
    c += mix(white, side, smoothstep(0.04, 0.3, abs(x))) * 2.4 * exp(-max(above, 0.0) * 240.0) * exp(-abs(x) * 3.5);
    c += white * (1.9 * smoothstep(0.030, 0.004, length(sun * vec2(0.85, 1.2))) + 0.62 * exp(-length(sun * vec2(0.8, 1.3)) * 22.0));

    if (above < 0.0) {
        // The ground, spread out to the rim.
        float near = -above, depth = 0.42 / (near + 0.085);
        vec2 ground = vec2(x * (0.35 + depth), depth * 0.95) * 1.5;
        float land = layers(vec3(ground * 0.9, 7.0), 6);
        vec3 night = mix(vec3(0.007, 0.010, 0.026), vec3(0.020, 0.019, 0.034), smoothstep(0.45, 0.6, land));
        float clouds = layers(vec3(ground.x * 1.1, ground.y * 2.4, 21.0), 7);
        night += vec3(0.022, 0.029, 0.070) * smoothstep(0.5, 0.78, clouds);

        // Cities lie along coasts and roads.
        float coast = smoothstep(0.045, 0.0, abs(land - 0.5)) + 0.7 * smoothstep(0.03, 0.0, abs(layers(vec3(ground * 2.1, 31.0), 5) - 0.5));
        float town = smoothstep(0.44, 0.66, layers(vec3(ground * 2.6, 12.0), 4));
        float fine = 0.0;
        for (int i = 0; i < 3; i++) {
            vec2 grid = mat2(0.8, 0.6, -0.6, 0.8) * ground * (85.0 + 60.0 * float(i));
            vec2 cell = floor(grid);
            float lamp = hash(vec3(cell, 9.0 + float(i)));
            vec2 at = vec2(hash(vec3(cell, 3.0)), hash(vec3(cell, 4.0))) * 0.6 + 0.2;
            fine += step(0.6, lamp) * smoothstep(0.30, 0.05, length(fract(grid) - at)) * lamp;
        }
        float clear = 1.0 - 0.8 * smoothstep(0.56, 0.76, clouds);
        night += vec3(1.0, 0.66, 0.34) * fine * (1.5 * town * coast + 0.35 * town * town + 0.32 * coast * coast) * clear * smoothstep(0.0, 0.04, near);

        // What light comes over the rim.
        float dusk = exp(-near * 15.0);
        night += mix(vec3(0.13, 0.09, 0.22), vec3(0.30, 0.14, 0.08), smoothstep(-0.2, 0.25, x)) * dusk * (0.6 + 0.7 * exp(-abs(x) * 3.5));
        night += mix(white, side, smoothstep(0.04, 0.3, abs(x))) * 1.5 * exp(-near * 150.0) * exp(-abs(x) * 4.0);
        night += white * 0.28 * exp(-length(sun * vec2(0.75, 1.6)) * 17.0);
        c = mix(c, night, smoothstep(0.0, 0.0016, near));
    }
    c = 1.0 - exp(-c * 1.35);
    colour = vec4(pow(c, vec3(0.80)) + (hash(vec3(gl_FragCoord.xy, 1.0)) - 0.5) / 160.0, 1);
}
