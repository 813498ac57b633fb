uniform sampler2DShadow uShadowMap; // compares by itself, with a soft edge one texel wide
uniform float uShadow; // strength

/// 1 in the sun, 0 in full shadow.
float sunlight(vec3 at, float facing)
{
    if (uShadow <= 0.0) return 1.0;
    vec2 edge = abs(at.xy * 2.0 - 1.0);
    float fade = clamp((1.0 - max(edge.x, edge.y)) * 8.0, 0.0, 1.0);
    if (fade <= 0.0 || at.z > 1.0) return 1.0;
    at.z -= 0.0006 + 0.0012 * (1.0 - facing);
#ifdef SOFT_SHADOWS
    // Each tap compares and blends four texels; four taps half a texel apart make nine weighted ones.
    vec2 near = 0.5 / vec2(textureSize(uShadowMap, 0));
    float lit = texture(uShadowMap, at + vec3(-near.x, -near.y, 0.0)) + texture(uShadowMap, at + vec3(near.x, -near.y, 0.0))
        + texture(uShadowMap, at + vec3(-near.x, near.y, 0.0)) + texture(uShadowMap, at + vec3(near.x, near.y, 0.0));
    lit *= 0.25;
#else
    float lit = texture(uShadowMap, at);
#endif
    return mix(1.0, lit, uShadow * fade);
}
