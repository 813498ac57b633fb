uniform sampler2DShadow uShadowMap; // compares by itself, with a soft edge one texel wide

/// 1 in the sun, 0 in full shadow.
float sunlight(vec3 at)
{
#ifdef SOFT_SHADOWS
    // Each tap compares and blends four texels; four taps half a texel apart make nine weighted ones.
    vec2 near = 0.5 / vec2(textureSize(uShadowMap, 0));
    return 0.25 * (texture(uShadowMap, at + vec3(-near.x, -near.y, 0.0)) + texture(uShadowMap, at + vec3(near.x, -near.y, 0.0))
        + texture(uShadowMap, at + vec3(-near.x, near.y, 0.0)) + texture(uShadowMap, at + vec3(near.x, near.y, 0.0)));
#else
    return texture(uShadowMap, at);
#endif
}
