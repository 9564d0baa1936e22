in vec2 uv;
uniform sampler2D _Ramp, noise;
uniform vec4 _FxColor = vec4(1);
uniform float _Opacity = 1.0;
out vec4 colour;

void main() {
    float ragged = 0.7 + 0.6 * texture(noise, vec2(uv.x * 2.0, 0.3)).r;
    colour = vec4(textureLod(_Ramp, vec2(uv.y, 0.5), 0.0).rgb * _FxColor.rgb * _Opacity * ragged * 2.0, 0);
}
