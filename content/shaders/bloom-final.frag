in vec2 uv;
uniform sampler2D source, _BloomTex;
uniform float _Intensity = 1.0;
out vec4 colour;

void main() {
    vec4 c = texture(source, uv);
    vec3 light = pow(c.rgb, vec3(2.2)) + texture(_BloomTex, uv).rgb * _Intensity;
    colour = vec4(pow(light, vec3(1.0 / 2.2)), c.a);
}
