// A building can be put here.
uniform vec4 _Mark; // 0.59 0.87 0.1 1
#include "Ghost.glsl"
