// Turns the rows over: drawn pictures begin at the bottom, picture files at the top.
in vec2 uv;
uniform sampler2D source;
out vec4 colour;

void main() {
    colour = vec4(texture(source, vec2(uv.x, 1.0 - uv.y)).rgb, 1);
}
