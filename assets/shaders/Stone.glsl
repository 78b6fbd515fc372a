#include "World.glsl"

// Dull rock.
#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(Lit(color.rgb, normalize(Facing), 0.04), 1.0);
}
#endif
