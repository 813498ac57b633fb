// What is the same for everything that a camera draws. Colours are squares of what the screen shows, as light adds up.
uniform mat4 uViewProjection;
uniform vec4 uEye;
uniform vec4 uSunDirection;
uniform vec4 uSunColor;
uniform vec4 uAmbientSky;
uniform vec4 uAmbientGround;
uniform vec4 uSkyTop;
uniform vec4 uSkyHorizon;
uniform vec4 uFogColor;  // w: density
uniform vec4 uFogSun;    // colour of the haze towards the sun
uniform vec4 uDarkTint;  // added to what is dark, and to what is bright: what binds the colours of one place
uniform vec4 uLightTint;
uniform vec4 uCorners;   // from pixels to the distance from the middle; 0 where corners stay bright
uniform float uCorner;   // the same from places between -1 and 1

/// The sky in a direction, with the light around the sun but without its disc.
vec3 heaven(vec3 way)
{
    vec3 color = mix(uSkyHorizon.rgb, uSkyTop.rgb, 1.0 - pow(1.0 - max(way.y, 0.0), 3.0));
    float glow = max(dot(way, -uSunDirection.xyz), 0.0);
    return color + uSunColor.rgb * (pow(glow, 8.0) * 0.12 + pow(glow, 64.0) * 0.25);
}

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

/// From light to colours on the screen. Here and not in a pass of its own, which would cost the smoothed edges.
vec3 grade(vec3 light)
{
    // What is brighter than the screen turns white instead of into a flat colour.
    float over = max(max(light.r, max(light.g, light.b)) - 1.0, 0.0);
    vec3 color = sqrt(clamp(light + over * 0.35, 0.0, 1.0));
    color *= 0.75 + 0.25 * color * (3.0 - 2.0 * color);
    float gray = dot(color, vec3(0.3, 0.59, 0.11));
    return mix(vec3(gray), color, 1.08) + mix(uDarkTint.rgb, uLightTint.rgb, gray);
}

/// How much of a colour is left so far from the middle of the screen.
float corners(vec2 off)
{
    float far = dot(off, off);
    return 1.0 - far * far;
}

#ifdef FRAGMENT
vec3 toScreen(vec3 light)
{
    return grade(light) * corners(gl_FragCoord.xy * uCorners.xy + uCorners.zw);
}
#endif
