uniform vec4 _Mark; // 0.56 0.37 0.22 1
#include "Marked.glsl"
