#include "World.glsl"

// Shallow water with a slow shimmer.
#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float wave = sin(Point.x * 5.0 + sin(Point.z * 3.0 + Eye.w) * 1.5) * sin(Point.z * 4.0 - Eye.w * 0.7);
    return vec4(Lit(color.rgb + 0.14 * smoothstep(0.7, 0.9, wave), normalize(Facing), 0.5), 1.0);
}
#endif
