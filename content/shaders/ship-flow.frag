// A band of light thrown on a ship from one side, over what it wears.
in vec3 place, facing;
uniform mat4 _ObjectProjectionVP;
uniform sampler2D _EffectTex;
uniform vec4 _FxProperties = vec4(1, 0, 0.5, 0.5);   // strength, -, height on the picture, way of the band
uniform vec4 _FxColor = vec4(1);
uniform vec3 eye, glow;          // the colour of the ship's own light
out vec4 colour;

void main() {
    vec2 at = (_ObjectProjectionVP * vec4(place, 1)).xy + 0.5;
    float band = at.y - mix(-0.2, 1.2, _FxProperties.w);
    float light = exp(-band * band * 90.0) + 0.35 * exp(-abs(band + 0.12) * 14.0) * step(band, 0.0);
    float rim = 1.0 - abs(dot(normalize(facing), normalize(eye - place)));
    vec3 picture = texture(_EffectTex, vec2(at.y, _FxProperties.z + at.x - 0.5)).rgb;
    colour = vec4(_FxColor.rgb * _FxColor.a * glow * picture * light * (0.6 + 1.8 * rim) * _FxProperties.x, 0);
}
