// Rings of light that run out over a ship from its middle.
in vec3 place;
uniform mat4 _ObjectProjectionVP;
uniform sampler2D _EffectTex;
uniform vec4 _FxProperties = vec4(1, 0, 0.5, 0.5);
uniform vec4 _FxColor = vec4(1);
uniform vec3 glow;
out vec4 colour;

void main() {
    vec2 at = (_ObjectProjectionVP * vec4(place, 1)).xy;
    float far = length(at - vec2(0, _FxProperties.z - 0.5)) - 0.8 * _FxProperties.w;
    float light = exp(-far * far * 260.0) + 0.4 * exp(-(far + 0.1) * (far + 0.1) * 400.0);
    colour = vec4(_FxColor.rgb * _FxColor.a * glow * texture(_EffectTex, at + 0.5).rgb * light * 1.8 * _FxProperties.x, 0);
}
