// A picture of light in space: bright at its rims, drawn in lines that wander, and now and then disturbed.
in vec3 place, facing;
uniform vec3 eye;
uniform float time;
uniform vec4 _HologramColor = vec4(0, 0.45, 1.5, 0.82);
uniform vec4 _ScanLineParam = vec4(0.15, 20, 30, 0);  // lines in a pixel, their speed in pixels a second, the height of a disturbance in pixels
uniform sampler2D noise;
out vec4 colour;

void main() {
    float rim = 1.0 - abs(dot(normalize(facing), normalize(eye - place)));
    float at = gl_FragCoord.y + time * _ScanLineParam.y;
    float lines = 0.72 + 0.28 * sin(at * _ScanLineParam.x * 6.2832);
    float band = smoothstep(0.62, 0.8, texture(noise, vec2(time * 0.07, at / (_ScanLineParam.z * 24.0))).r);
    float light = (0.30 + 1.6 * rim * rim) * lines + 0.8 * band * rim;
    // Where it is brightest it turns white.
    colour = vec4((_HologramColor.rgb + vec3(0.35) * rim) * light * _HologramColor.a, 0);
}
