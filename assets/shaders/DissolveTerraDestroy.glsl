// Small pieces of ground that break.
uniform float _Gone; // 0
uniform float _Whole; // 0.7
uniform vec4 _Edge; // 1 0.4 0.15 1
uniform float _Cover; // 0.15
uniform float _Grain; // 5
#include "Dissolve.glsl"
