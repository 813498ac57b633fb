// What lies behind a see-through thing: its colour, and how far away it is.
uniform sampler2D uSceneColor;
uniform sampler2D uSceneDepth;
uniform vec4 uSceneArea;  // from pixels to places on the copy
uniform vec4 uSceneRange; // nearest, farthest, seconds

float away(float depth)
{
    float n = uSceneRange.x;
    float f = uSceneRange.y;
    return 2.0 * n * f / (f + n - (depth * 2.0 - 1.0) * (f - n));
}

vec2 onCopy(vec2 pixel)
{
    return pixel * uSceneArea.xy + uSceneArea.zw;
}

/// How far behind this point of the thing the next opaque one lies.
float room(vec2 at)
{
    return away(texture(uSceneDepth, at).r) - away(gl_FragCoord.z);
}
