// What all shaders of the world know of the picture that is drawn.
struct Lamp
{
    highp vec4 At;    // and its range
    highp vec4 Color; // and the cosine of half a spot's angle; less than -1 for a lamp that shines all around
    highp vec4 Along;
};

layout(std140) uniform Frame
{
    highp mat4 ToScreen;
    highp mat4 FromScreen;
    highp mat4 ToShadow;
    highp vec4 Eye;      // and the seconds since the start
    highp vec4 ToSun;    // and how dark shadows are
    highp vec4 SunColor; // and the number of lamps
    highp vec4 AmbientSky;   // and whether it is mirrored
    highp vec4 AmbientEquator;
    highp vec4 AmbientGround;
    highp vec4 Fog;      // its colour, and whether there is any
    highp vec4 FogRange; // its start and end, then the width and height of the picture
    Lamp Lamps[32];
};

float Noise(vec3 at)
{
    return fract(sin(dot(at, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
}

// Noise that runs smoothly from one whole number to the next, 0 to 1.
float SmoothNoise(vec3 at)
{
    vec3 cell = floor(at), part = fract(at);
    part = part * part * (3.0 - 2.0 * part);
    vec4 low = vec4(Noise(cell), Noise(cell + vec3(1, 0, 0)), Noise(cell + vec3(0, 1, 0)), Noise(cell + vec3(1, 1, 0)));
    vec4 high = vec4(Noise(cell + vec3(0, 0, 1)), Noise(cell + vec3(1, 0, 1)), Noise(cell + vec3(0, 1, 1)),
                     Noise(cell + vec3(1, 1, 1)));
    vec4 all = mix(low, high, part.z);
    vec2 row = mix(all.xy, all.zw, part.y);
    return mix(row.x, row.y, part.x);
}
