#include "Interface.glsl"

// The shape of a picture, all of it in the tint: multiplied with its own colours, some tints would turn black.
#ifdef PIXEL
vec4 Shade(vec4 picture, vec4 tint)
{
    return vec4(tint.rgb, 1.0) * tint.a * picture.a;
}
#endif
