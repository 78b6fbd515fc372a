uniform vec4 _Mark; // 0.29 0.56 0.91 1
#include "Marked.glsl"
