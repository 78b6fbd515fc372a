#include "Pass.glsl"

// What differs from its surroundings differs more.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _BlurTex;
uniform float _Strength; // 0.5

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    return vec4(clamp(color.rgb + (color.rgb - texture(_BlurTex, Place).rgb) * _Strength, 0.0, 1.0), color.a);
}
#endif
