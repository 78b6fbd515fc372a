#include "Pass.glsl"

// One picture in the light of another.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _BlurTex;

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    return vec4(color.rgb * texture(_BlurTex, Place).rgb, color.a);
}
#endif
