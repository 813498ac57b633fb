// What is the same for everything that a camera draws. Colours are squares of what the screen shows, as light adds up.
uniform mat4 uViewProjection;
uniform vec4 uEye;
uniform vec4 uSunDirection;
uniform vec4 uSunColor;
uniform vec4 uAmbientSky;
uniform vec4 uAmbientGround;
uniform vec4 uFogColor;  // w: density
uniform vec4 uFogSun;    // colour of the haze towards the sun

/// The haze's colour, and how much is still seen through it.
vec4 haze(vec3 world)
{
    vec3 way = world - uEye.xyz;
    float far = length(way);
    float depth = far * uFogColor.w;
    float glow = max(dot(way / max(far, 0.001), -uSunDirection.xyz), 0.0);
    return vec4(mix(uFogColor.rgb, uFogSun.rgb, glow * glow * glow * glow), exp(-depth * depth));
}

vec3 addFog(vec3 color, vec3 world)
{
    vec4 fog = haze(world);
    return mix(fog.rgb, color, fog.a);
}

vec3 toScreen(vec3 light)
{
    // What is brighter than the screen turns white instead of into a flat colour.
    float over = max(max(light.r, max(light.g, light.b)) - 1.0, 0.0);
    return sqrt(clamp(light + over * 0.35, 0.0, 1.0));
}
