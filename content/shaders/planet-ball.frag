// A planet as a ball in the scene: ground from soft noise, clouds that drift, and night on the far side.
in vec3 place, facing, onShip;
uniform sampler2D noise;
uniform vec3 eye;
uniform float time;
uniform vec4 _PlanetLightColor = vec4(1), _PlanetAmbientColor, _PlanetLightVector = vec4(0, 0, 1, 0);
uniform vec4 _Sea = vec4(0.04, 0.18, 0.29, 1), _Land = vec4(0.35, 0.27, 0.19, 1);
uniform float _CloudFlowSpeed = 0.004, _Seed;
// Below 1 for a planet in the background.
uniform float _Dimming = 1.0;
out vec4 colour;

// Noise from three sides, so that it has no seam and no poles.
float around(vec3 p, float size) {
    vec3 w = pow(abs(normalize(onShip)), vec3(4));
    vec3 n = vec3(texture(noise, p.yz * size + _Seed).r, texture(noise, p.zx * size + _Seed * 1.7).r,
        texture(noise, p.xy * size + _Seed * 2.3).r);
    return dot(n, w) / (w.x + w.y + w.z);
}

void main() {
    vec3 d = normalize(onShip), n = normalize(facing), v = normalize(eye - place);
    float light = dot(n, -normalize(_PlanetLightVector.xyz)), lit = smoothstep(-0.08, 0.9, light);
    float height = around(d, 0.21) * 0.7 + around(d, 0.83) * 0.3, fine = around(d, 2.1);
    float ground = smoothstep(0.50, 0.54, height);
    vec3 c = mix(_Sea.rgb * (0.6 + 0.6 * height), _Land.rgb * (0.55 + 0.9 * fine), ground);
    c += (1.0 - ground) * pow(max(dot(n, normalize(v - normalize(_PlanetLightVector.xyz))), 0.0), 60.0) * 0.4;
    float turn = time * _CloudFlowSpeed * 6.2832;
    vec3 sky = vec3(cos(turn) * d.x - sin(turn) * d.z, d.y * 1.8, sin(turn) * d.x + cos(turn) * d.z);
    float cloud = smoothstep(0.52, 0.75, around(sky, 0.37) * 0.6 + around(sky, 1.3) * 0.4);
    c = mix(c, vec3(0.92, 0.95, 1.0), cloud * 0.85);
    c = c * (lit * _PlanetLightColor.rgb * 1.5 + _PlanetAmbientColor.rgb);
    colour = vec4(c * mix(0.1, 1.0, _Dimming), 1);
}
