// Keeps what is brighter than a threshold, with a soft knee below it.
in vec2 uv;
uniform sampler2D source;
uniform vec2 texel;
uniform vec4 _Threshold;         // threshold, begin of the knee, its width, a quarter of its inverse half
uniform float _Params;           // the highest brightness that counts
out vec4 colour;

void main() {
    vec2 other = vec2(texel.x, -texel.y);
    vec3 c = (texture(source, uv - texel * 0.5).rgb + texture(source, uv + texel * 0.5).rgb
        + texture(source, uv - other * 0.5).rgb + texture(source, uv + other * 0.5).rgb) * 0.25;
    c = min(pow(c, vec3(2.2)), vec3(_Params));
    float strongest = max(c.r, max(c.g, c.b));
    float soft = clamp(strongest - _Threshold.y, 0.0, _Threshold.z);
    soft = soft * soft * _Threshold.w;
    colour = vec4(c * max(soft, strongest - _Threshold.x) / max(strongest, 1e-4), 1);
}
