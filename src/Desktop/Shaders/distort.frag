// A ring that shows the picture behind it, pushed outwards. Where nothing is pushed, the ring is transparent.
in vec2 uv;
in vec4 seen;
uniform sampler2D _ScreenTex;
uniform vec4 Strength;
out vec4 color;

void main()
{
    vec2 off = uv * 2.0 - 1.0;
    float ring = smoothstep(0.55, 0.8, length(off)) * (1.0 - smoothstep(0.8, 1.0, length(off)));
    // The direction on the screen from the ring's centre to this pixel, however the ring is rotated.
    vec2 outwards = vec2(dot(dFdx(uv), off), dot(dFdy(uv), off));
    vec2 at = seen.xy / seen.w * 0.5 + 0.5 - outwards / max(length(outwards), 1e-9) * ring * Strength.x;
    color = vec4(texture(_ScreenTex, at).rgb * (1.0 + ring * Strength.x * 8.0), clamp(ring * Strength.x * 300.0, 0.0, 1.0));
}
