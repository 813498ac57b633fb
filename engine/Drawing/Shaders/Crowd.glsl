#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
uniform float _TilesCount; // = 1
uniform vec4 _tiles[16];
uniform float _LivingOnly; // = 0
#include Corner
#include CrowdPose

void main()
{
    vec3 position = aPosition;
    vec3 normal = aNormal;
    pose(position, normal);
    setCorner(position, normal, aUv / sqrt(_TilesCount) + _tiles[int(aFrame.w)].xy, vec4(1.0));
    // A half beside the tile marks the dead.
    if (_LivingOnly > 0.5 && fract(aFrame.w) > 0.25) gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
}
#endif
//@fragment
#include Surface
