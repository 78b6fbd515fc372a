// A bought building that is put together.
uniform float _Gone; // 0.45
uniform float _Whole; // 0.75
uniform vec4 _Edge; // 1 0.82 0.35 1
uniform float _Cover; // 0.1
uniform float _Grain; // 3.5
#include "Dissolve.glsl"
