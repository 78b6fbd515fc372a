// A sign that lies on the ground: a slope beside it does not bury it, for it is drawn as if it were a metre nearer.
#define MOVE(at, normal) (at + normalize(Eye.xyz - at))
#include "Bright.glsl"
