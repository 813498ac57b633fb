uniform sampler2D uShadowMap;
uniform mat4 uShadowMatrix;
uniform vec4 uShadow; // strength, size of a texel, taps, reach

float depthTest(vec3 at)
{
    return texture(uShadowMap, at.xy).r < at.z ? 0.0 : 1.0;
}

/// 1 in the sun, 0 in full shadow.
float sunlight(vec3 world, float facing)
{
    if (uShadow.x <= 0.0) return 1.0;
    vec3 at = (uShadowMatrix * vec4(world, 1.0)).xyz * 0.5 + 0.5;
    vec2 edge = abs(at.xy * 2.0 - 1.0);
    float fade = clamp((1.0 - max(edge.x, edge.y)) * 8.0, 0.0, 1.0);
    if (fade <= 0.0 || at.z > 1.0) return 1.0;
    at.z -= 0.0006 + 0.0012 * (1.0 - facing);
    float lit;
    if (uShadow.z > 1.5)
    {
        float t = uShadow.y;
        vec2 place = at.xy / t - 0.5;
        vec2 part = fract(place);
        vec2 corner = (floor(place) + 0.5) * t;
        // Four neighbours weighted by nearness: a soft edge one texel wide.
        float a = depthTest(vec3(corner, at.z));
        float b = depthTest(vec3(corner + vec2(t, 0.0), at.z));
        float c = depthTest(vec3(corner + vec2(0.0, t), at.z));
        float d = depthTest(vec3(corner + vec2(t, t), at.z));
        lit = mix(mix(a, b, part.x), mix(c, d, part.x), part.y);
    }
    else
    {
        lit = depthTest(at);
    }
    return mix(1.0, lit, uShadow.x * fade);
}
