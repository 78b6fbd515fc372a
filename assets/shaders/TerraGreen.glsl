uniform vec4 _Mark; // 0.37 0.75 0.23 1
#include "Marked.glsl"
