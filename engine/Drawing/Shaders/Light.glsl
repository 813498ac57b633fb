// How light falls on things. Faces are flat and small, so that it is worked out where they have their corners; only what
// has a picture on it does it for each pixel.
uniform vec4 _BaseColor; // = 1 1 1 1
uniform vec4 _EmissionColor; // = 0 0 0 0
uniform float _Rim; // = 0
uniform vec4 _SilhouetteColor; // = 1 1 1 1
uniform float _SilhouettePower; // = 0
uniform float _SilhouetteFill; // = 0
uniform float _Gloss; // = 0
uniform float _TakesShadows; // = 1
uniform vec4 uLights[8]; // pairs: place and range, colour
uniform int uLightCount;
uniform float uShadow; // strength
uniform sampler2D uLightMap;
uniform vec4 uLightMapCorner;
uniform vec4 uLightMapSize; // in cells; w: cells a unit, 0 where the place has no such map
uniform vec4 uLampColor;

/// How much of the sky's light arrives at a place, how much of the lamps', and the root of what baked lamps add.
vec3 arriving(vec3 world)
{
    if (uLightMapSize.w == 0.0) return vec3(1.0, 1.0, 0.0);
    vec3 cell = clamp((world - uLightMapCorner.xyz) * uLightMapSize.w, vec3(0.5), uLightMapSize.xyz - 0.5);
    vec2 at = vec2(cell.x, cell.z + floor(cell.y) * uLightMapSize.z);
#ifdef SKINNED
    // Figures would flicker on their way from cell to cell. For all the rest the blend costs more than it shows.
    return textureLod(uLightMap, at / vec2(uLightMapSize.x, uLightMapSize.y * uLightMapSize.z), 0.0).rgb;
#else
    return texelFetch(uLightMap, ivec2(at), 0).rgb;
#endif
}

/// The colour that the screen shows at a place in shadow, and what the sun adds to it.
/// edges: how far shadows have faded there, and how much of a colour is left away from the middle of the screen.
void shine(vec3 world, vec3 normal, vec3 albedo, vec2 edges, out vec3 shaded, out vec3 sunny)
{
    albedo *= _BaseColor.rgb * _BaseColor.rgb;
    // In front of the face, since behind it there is no light.
    vec3 arrives = arriving(world + normal * 0.35);
    vec3 light = mix(uAmbientGround.rgb, uAmbientSky.rgb, normal.y * 0.5 + 0.5) * arrives.x + uLampColor.rgb * (arrives.z * arrives.z);
    for (int i = 0; i < uLightCount; i++)
    {
        vec3 way = uLights[i * 2].xyz - world;
        float squared = dot(way, way);
        float range = uLights[i * 2].w;
        float fade = max(1.0 - squared / (range * range), 0.0);
        // Half wrapped around, so that what stands beside a lamp doesn't fall into black.
        float side = dot(normal, way * inversesqrt(squared + 0.0001)) * 0.6 + 0.4;
        light += uLights[i * 2 + 1].rgb * (fade * fade * max(side, 0.0) * arrives.y);
    }
    vec3 sun = uSunColor.rgb * (max(dot(normal, -uSunDirection.xyz), 0.0) * (0.55 + 0.45 * arrives.x));
    shaded = albedo * light;
    sunny = shaded + albedo * sun;

    vec3 toEye = normalize(uEye.xyz - world);
    float edge = 1.0 - max(dot(normal, toEye), 0.0);
    vec3 middle = normalize(toEye - uSunDirection.xyz);
    sunny += sun * _Gloss * pow(max(dot(normal, middle), 0.0), 40.0);
    // Water and glass show the sky even where one looks straight at them: at this camera's height they would never shine.
    if (_Gloss > 0.0)
    {
        float mirror = _Gloss * _Gloss * (0.9 + 1.4 * edge * edge * edge);
        vec3 mirrored = heaven(reflect(-toEye, normal));
        shaded = mix(shaded, mirrored, mirror);
        sunny = mix(sunny, mirrored, mirror);
    }
    vec3 glow = uAmbientSky.rgb * _Rim * edge * edge * edge + _EmissionColor.rgb * _EmissionColor.rgb * _EmissionColor.a
        + _SilhouetteColor.rgb * _SilhouetteColor.rgb * (pow(edge, 2.5) * _SilhouettePower + _SilhouetteFill);

    vec4 fog = haze(world);
    shaded = grade(mix(fog.rgb, mix(sunny, shaded, uShadow * _TakesShadows * (1.0 - edges.x)) + glow, fog.a)) * edges.y;
    sunny = grade(mix(fog.rgb, sunny + glow, fog.a)) * edges.y - shaded;
}
