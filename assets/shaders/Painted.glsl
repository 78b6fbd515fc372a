#define PAINTED
#include "Solid.glsl"

// A body of several colours, of which only white and gray take the tint: that of a side, a people or a kind.
