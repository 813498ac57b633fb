uniform sampler2DShadow uShadowMap; // compares by itself, with a soft edge one texel wide
uniform vec4 uShadowEdge; // turns places in it into 7 where shadows begin to fade, and 8 where there are none

/// 1 in the sun, 0 in full shadow.
float sunlight(vec3 at)
{
#ifdef SOFT_SHADOWS
    // Each tap compares and blends four texels; four taps half a texel apart make nine weighted ones.
    vec2 near = 0.5 / vec2(textureSize(uShadowMap, 0));
    float lit = texture(uShadowMap, at + vec3(-near.x, -near.y, 0.0)) + texture(uShadowMap, at + vec3(near.x, -near.y, 0.0))
        + texture(uShadowMap, at + vec3(-near.x, near.y, 0.0)) + texture(uShadowMap, at + vec3(near.x, near.y, 0.0));
    lit *= 0.25;
#else
    float lit = texture(uShadowMap, at);
#endif
    // Towards the picture's border, shadows fade away.
    vec2 edge = abs(at.xy * uShadowEdge.x + uShadowEdge.yz);
    return max(lit, clamp(max(edge.x, edge.y) - 7.0, 0.0, 1.0));
}
