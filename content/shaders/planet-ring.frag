// The ring of a planet: bands of dust in the sun, and the planet's shadow across them.
in vec3 place, onShip;
uniform sampler2D noise;
uniform vec4 _PlanetLightColor = vec4(1), _PlanetLightVector = vec4(0, 0, 1, 0), _Land = vec4(0.65, 0.42, 0.3, 1);
// Middle and radius in the world
uniform vec4 _PlanetPlace = vec4(0, 0, 0, 1);
uniform float _Seed;
out vec4 colour;

void main() {
    float far = length(onShip.xy) * 2.0;
    float dust = texture(noise, vec2(far * 1.9 + _Seed, 0.37)).r * 0.6 + texture(noise, vec2(far * 7.0, _Seed)).r * 0.4;
    float band = smoothstep(0.60, 0.66, far) * smoothstep(1.0, 0.94, far) * smoothstep(0.30, 0.62, dust);
    vec3 way = normalize(_PlanetLightVector.xyz), from = place - _PlanetPlace.xyz;
    float behind = dot(from, way), aside = length(from - way * behind) / _PlanetPlace.w;
    float lit = behind > 0.0 ? smoothstep(0.97, 1.05, aside) : 1.0;
    colour = vec4(mix(_Land.rgb, vec3(1), 0.35) * _PlanetLightColor.rgb * band * (0.03 + 0.75 * lit), 0);
}
