uniform vec4 _Mark; // 0.16 0.15 0.2 1
#include "Marked.glsl"
