// A building that can be upgraded.
uniform vec4 _Mark; // 0.63 0.31 1 1
#include "Marked.glsl"
