// The picture without most of its colour and light, for what lies behind a scene in the foreground.
in vec2 uv;
uniform sampler2D source;
uniform float _Dark = 0.6;
out vec4 colour;

void main() {
    vec4 c = texture(source, uv);
    float grey = dot(c.rgb, vec3(0.3, 0.59, 0.11));
    colour = vec4(mix(c.rgb, vec3(grey) * vec3(0.85, 0.95, 1.1), 0.7 * _Dark) * (1.0 - _Dark), c.a);
}
