// Ground that falls to dust.
uniform float _Gone; // 0
uniform float _Whole; // 0.7
uniform vec4 _Edge; // 1 0.62 0.3 1
uniform float _Cover; // 0
uniform float _Grain; // 2.2
#include "Dissolve.glsl"
