// A straight piece of a border, along x.
#define ACROSS(at) ((at).y * 2.0)
#include "Border.glsl"
