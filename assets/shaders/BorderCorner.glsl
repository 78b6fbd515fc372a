// A quarter of a circle around the corner with the least x and z.
#define ACROSS(at) ((length((at) + 0.5) - 0.933) * 15.0)
#include "Border.glsl"
