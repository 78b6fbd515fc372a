// A dome of light in the colour of its renderer.
#define _Mark Tint
#include "Ghost.glsl"
