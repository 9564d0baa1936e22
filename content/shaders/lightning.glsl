// Lightning far away: the clouds of space light up from within, not all at the same time.
in vec3 place;
uniform vec3 eye;
uniform float time;
uniform samplerCube surroundings;     // the clouds that the sky shows in the same direction
uniform sampler2D noise;
uniform float _AddIntensity = 0.0;
out vec4 colour;

void flash(vec3 tint) {
    vec3 ray = normalize(place - eye);
    vec2 at = 0.25 * vec2(ray.x - 0.7 * ray.y, ray.z + 0.7 * ray.y) + time * vec2(0.09, 0.06);
    float storm = smoothstep(0.56, 0.95, textureLod(noise, at, 3.0).r) * _AddIntensity;
    if (storm < 0.01)
        discard;
    vec3 cloud = min(textureLod(surroundings, ray, 0.0).rgb, vec3(0.4));
    colour = vec4(tint * cloud * storm, 0);
}
