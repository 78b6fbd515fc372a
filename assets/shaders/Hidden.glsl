// What stands behind something else, without light or shade. It is brought a little nearer, or a body would be
// hidden by its own front.
#define BARE
#define MOVE(at, normal) (at + normalize(Eye.xyz - at) * 0.7)
#include "World.glsl"
uniform float _Blend; // 1

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(color.rgb, 1.0);
}
#endif
