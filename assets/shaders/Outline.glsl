#include "Pass.glsl"

// Lines around the shapes on a mask, whose opacity is their width.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _MaskTex;
uniform float _Widest; // 5

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    if (texture(_MaskTex, Place).a > 0.5 / 15.0)
        return color;
    vec3 line = vec3(0.0);
    float most = 0.0;
    for (int ring = 1; ring <= 5; ++ring)
        for (int i = 0; i < 12; ++i)
        {
            float turn = (float(i) + 0.5 * float(ring & 1)) * 0.5235988;
            float away = float(ring) / 5.0 * _Widest;
            // One pixel as it is: blended with its empty neighbours it would be darker and narrower.
            vec2 there = clamp(Place + vec2(cos(turn), sin(turn)) * away / FogRange.zw, 0.0, 0.9999);
            vec4 shape = texelFetch(_MaskTex, ivec2(there * vec2(textureSize(_MaskTex, 0))), 0);
            float width = shape.a * 15.0;
            float cover = smoothstep(width + 0.5, width - 0.5, away) * step(0.5, width);
            line = cover > most ? shape.rgb : line;
            most = max(most, cover);
        }
    return vec4(mix(color.rgb, line, most), max(color.a, most));
}
#endif
