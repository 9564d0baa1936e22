// Light that grows towards the rim of a form, in the colours of _Ramp.
in vec3 place, facing;
uniform sampler2D _Ramp;
uniform vec4 _FxColor = vec4(1);
uniform vec3 eye, glow;
out vec4 colour;

void main() {
    float rim = 1.0 - abs(dot(normalize(facing), normalize(eye - place)));
    colour = vec4(textureLod(_Ramp, vec2(rim * rim, 0.5), 0.0).rgb * _FxColor.rgb * _FxColor.a * glow * 1.8, 0);
}
