// A ruin that can be built again.
uniform vec4 _Mark; // 1 0.82 0.35 1
#include "Ghost.glsl"
