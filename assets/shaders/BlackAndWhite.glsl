#include "Interface.glsl"

// A picture without its colours; the tint stays.
#ifdef PIXEL
vec4 Shade(vec4 picture, vec4 tint)
{
    float gray = dot(picture.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(vec3(gray), picture.a) * vec4(tint.rgb * tint.a, tint.a);
}
#endif
