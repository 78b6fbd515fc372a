// A building that is being copied.
uniform vec4 _Mark; // 0.35 0.66 1 1
#include "Ghost.glsl"
