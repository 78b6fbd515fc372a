uniform vec4 _Mark; // 0.13 0.88 0.88 1
#include "Marked.glsl"
