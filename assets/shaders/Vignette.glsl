#include "Pass.glsl"

// Dark corners, where colours run apart.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform float _Strength; // 0.45
uniform float _Aberration; // 1.5

vec4 Shade()
{
    vec2 away = Place - 0.5;
    vec2 shift = away * dot(away, away) * 4.0 * _Aberration / FogRange.zw * 2.0;
    vec4 color = texture(_MainTex, Place);
    color.r = texture(_MainTex, Place + shift).r;
    color.b = texture(_MainTex, Place - shift).b;
    float dark = smoothstep(0.35, 0.95, length(away) * 1.35) * _Strength;
    return vec4(color.rgb * (1.0 - dark), color.a);
}
#endif
