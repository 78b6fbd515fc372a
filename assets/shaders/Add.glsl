#include "Pass.glsl"

// The light of one picture on top of another; what is bright already takes less of it.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _BlurTex;
uniform float _Strength; // 1

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    vec3 light = texture(_BlurTex, Place).rgb * _Strength;
    return vec4(color.rgb + light * (1.0 - color.rgb * 0.5), color.a);
}
#endif
