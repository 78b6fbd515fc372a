uniform vec4 _Mark; // 0.88 0.23 0.23 1
#include "Marked.glsl"
