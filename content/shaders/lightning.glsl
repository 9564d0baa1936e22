// Lightning far away: the clouds of space light up from within, not all at the same time.
in vec3 place;
uniform vec3 eye;
uniform float time;
uniform samplerCube surroundings;     // the clouds that the sky shows in the same direction
uniform vec4 planet;                  // hides the clouds behind it: its place and its radius
uniform sampler2D noise;
uniform float _AddIntensity = 0.0;
out vec4 colour;

// Beside the sun the clouds are bright already. If all of that grew, they would be as white as the sun.
const float Brightest = 0.12;

void flash(vec3 tint) {
    vec3 ray = normalize(place - eye), way = planet.xyz - eye;
    float along = dot(way, ray);
    if (along > 0.0 && length(way - along * ray) < planet.w)
        discard;
    vec2 at = 0.25 * vec2(ray.x - 0.7 * ray.y, ray.z + 0.7 * ray.y) + time * vec2(0.09, 0.06);
    float storm = smoothstep(0.56, 0.95, textureLod(noise, at, 3.0).r) * _AddIntensity;
    if (storm < 0.01)
        discard;
    vec3 cloud = textureLod(surroundings, ray, 0.0).rgb;
    cloud *= min(1.0, Brightest / max(cloud.r, max(cloud.g, cloud.b)));
    colour = vec4(tint * cloud * storm, 0);
}
