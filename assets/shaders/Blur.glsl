#include "Interface.glsl"

// The mean of pixels in one direction, the near ones counting more.
#ifdef PIXEL
uniform vec2 _Step; // from one of them to the next
uniform float _Size; // 4

vec4 Shade(vec4 picture, vec4 tint)
{
    vec4 sum = picture * 0.2270270;
    sum += (PictureAt(Place + _Step) + PictureAt(Place - _Step)) * 0.1945946;
    sum += (PictureAt(Place + _Step * 2.0) + PictureAt(Place - _Step * 2.0)) * 0.1216216;
    sum += (PictureAt(Place + _Step * 3.0) + PictureAt(Place - _Step * 3.0)) * 0.0540541;
    sum += (PictureAt(Place + _Step * 4.0) + PictureAt(Place - _Step * 4.0)) * 0.0162162;
    return vec4(sum.rgb, 1.0);
}
#endif
