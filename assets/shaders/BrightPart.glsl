#include "Pass.glsl"

// What shines, and black for the rest.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform float _Threshold; // 0.7

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    float most = max(color.r, max(color.g, color.b));
    return vec4(color.rgb * smoothstep(_Threshold, 1.0, most), 1.0);
}
#endif
