#include "Pass.glsl"

// The mean of pixels in one direction, the near ones counting more.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform vec2 _Step;

vec4 Shade()
{
    vec4 sum = texture(_MainTex, Place) * 0.2270270;
    sum += (texture(_MainTex, Place + _Step) + texture(_MainTex, Place - _Step)) * 0.1945946;
    sum += (texture(_MainTex, Place + _Step * 2.0) + texture(_MainTex, Place - _Step * 2.0)) * 0.1216216;
    sum += (texture(_MainTex, Place + _Step * 3.0) + texture(_MainTex, Place - _Step * 3.0)) * 0.0540541;
    sum += (texture(_MainTex, Place + _Step * 4.0) + texture(_MainTex, Place - _Step * 4.0)) * 0.0162162;
    return sum;
}
#endif
