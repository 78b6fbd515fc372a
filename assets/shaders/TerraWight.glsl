uniform vec4 _Mark; // 0.96 0.96 0.98 1
#include "Marked.glsl"
