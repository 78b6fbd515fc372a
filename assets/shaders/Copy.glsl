#include "Pass.glsl"

#ifdef PIXEL
uniform sampler2D _MainTex;

vec4 Shade()
{
    return texture(_MainTex, Place);
}
#endif
