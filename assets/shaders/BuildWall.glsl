// A piece of a wall that can be chosen.
uniform vec4 _Mark; // 0 1 1 1
#include "Ghost.glsl"
