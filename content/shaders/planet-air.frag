// The air around a planet: brightest where the eye looks along it, and only by day.
in vec3 place, facing;
uniform sampler2D _RampTex, _RampShadeTex;
uniform vec3 eye;
uniform vec4 _PlanetLightColor = vec4(1), _PlanetLightVector = vec4(0, 0, 1, 0);
out vec4 colour;

void main() {
    vec3 n = normalize(facing);
    float rim = 1.0 - clamp(dot(n, normalize(eye - place)), 0.0, 1.0);
    float day = smoothstep(-0.3, 0.6, dot(n, -normalize(_PlanetLightVector.xyz)));
    // The air gets thicker up to the edge of the ground, then it thins out into space.
    float thick = pow(rim, 3.0) * smoothstep(1.0, 0.78, rim);
    vec2 height = vec2(smoothstep(0.6, 1.0, rim), 0.5);
    vec3 air = mix(textureLod(_RampShadeTex, height, 0.0).rgb, textureLod(_RampTex, height, 0.0).rgb, smoothstep(0.02, 0.35, day));
    colour = vec4(air * _PlanetLightColor.rgb * day * thick * 3.0, 0);
}
