#define BARE
#include "World.glsl"

// The shape of what gets an outline, in its colour: its opacity is the width of the line. The glow says how wide it is,
// and whether only what is seen of the shape counts.
#ifdef PIXEL
uniform highp sampler2D Depth;

vec4 Shade(vec4 color)
{
    float before = texelFetch(Depth, ivec2(gl_FragCoord.xy), 0).r;
    if (Glow.g > 0.5 && gl_FragCoord.z > before + 0.0005)
        discard;
    return vec4(color.rgb, Glow.r);
}
#endif
