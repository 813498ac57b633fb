// A layer of mist on a flat sheet: drifts, thins out towards its edges, and ends softly where something stands in it.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
out vec3 vWorld;
out vec2 vSheet;
uniform mat4 uModel;

void main()
{
    vec4 world = uModel * vec4(aPosition, 1.0);
    vWorld = world.xyz;
    vSheet = aPosition.xz * 2.0;
    gl_Position = uViewProjection * world;
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
#include Behind
in vec3 vWorld;
in vec2 vSheet;
out vec4 fragColor;
uniform vec4 _BaseColor; // = 1 1 1 0.5
uniform vec4 _PositionOffset; // = 0 0 0 0
uniform float _Density; // = 1
uniform float _Size; // = 5
uniform float _Depth; // = 0.9

float grain(vec2 at)
{
    return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453);
}

float cloud(vec2 at)
{
    vec2 cell = floor(at);
    vec2 part = at - cell;
    part = part * part * (3.0 - 2.0 * part);
    return mix(mix(grain(cell), grain(cell + vec2(1.0, 0.0)), part.x), mix(grain(cell + vec2(0.0, 1.0)), grain(cell + vec2(1.0, 1.0)), part.x), part.y);
}

void main()
{
    vec2 at = (vWorld.xz - _PositionOffset.xz) / _Size;
    float thick = cloud(at) * 0.55 + cloud(at * 2.1 + _PositionOffset.y) * 0.3 + cloud(at * 4.3 - _PositionOffset.y) * 0.15;
    thick = smoothstep(0.3, 0.75, thick) * (1.0 - smoothstep(0.55, 1.0, length(vSheet)));
    thick *= clamp(room(onCopy(gl_FragCoord.xy)) / _Depth, 0.0, 1.0);
    vec3 light = _BaseColor.rgb * _BaseColor.rgb * (uFogColor.rgb * 1.55 + uSunColor.rgb * 0.15);
    fragColor = vec4(toScreen(addFog(light, vWorld)), _BaseColor.a * _Density * thick);
}
#endif
