uniform vec4 _Mark; // 0.66 0.47 1 1
#include "Marked.glsl"
