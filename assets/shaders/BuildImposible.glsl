// A building can not be put here.
uniform vec4 _Mark; // 0.87 0.1 0.39 1
#include "Ghost.glsl"
