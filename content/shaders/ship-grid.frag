// A ship of lines, which fills with light as far as a value has come.
in vec3 place, facing, onShip;
uniform mat4 _ObjectProjectionVP;
uniform sampler2D _Ramp, _FlowRamp;
uniform vec4 _FxColor = vec4(1), _FxGridColor = vec4(1), _FxGridTile = vec4(1, 1, 0, 0);
uniform float _EffectFlowValue;  // -1 to 1
uniform vec3 eye, glow;
out vec4 colour;

float line(float at) {
    float width = fwidth(at) * 1.2;
    return smoothstep(width, 0.0, abs(fract(at + 0.5) - 0.5)) * min(1.0, 0.6 / max(width, 1e-4));
}

void main() {
    float rim = 1.0 - abs(dot(normalize(facing), normalize(eye - place)));
    vec3 c = textureLod(_Ramp, vec2(rim, 0.5), 0.0).rgb * _FxColor.rgb;
    vec2 at = onShip.xz * _FxGridTile.xy + _FxGridTile.zw;
    c += _FxGridColor.rgb * max(line(at.x), line(at.y)) * 0.7;
    // The picture runs from -0.5 to 0.5 across the ship.
    float along = (_ObjectProjectionVP * vec4(place, 1)).y * 2.0 - _EffectFlowValue;
    float filled = smoothstep(0.0, -0.1, along);
    c += textureLod(_FlowRamp, vec2(clamp(1.0 - abs(along) * 4.0, 0.0, 1.0), 0.5), 0.0).rgb * 1.6;
    c += _FxGridColor.rgb * filled * (0.12 + 0.5 * rim);
    colour = vec4(c * glow, 1);
}
