uniform vec4 _Mark; // 1 0.84 0.25 1
#include "Marked.glsl"
