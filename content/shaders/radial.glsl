// A picture drawn out from a point.
in vec2 uv;
uniform sampler2D source;
uniform vec4 _RBParams;          // middle, strength, distance at which it begins

vec4 drawnOut(float reach) {
    vec2 way = uv - _RBParams.xy;
    vec4 sum = vec4(0);
    for (int i = 0; i < 8; i++)
        sum += texture(source, uv - way * reach * float(i) / 8.0);
    return sum / 8.0;
}
