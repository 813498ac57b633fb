#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
uniform mat4 uModel;
uniform float _BloodPower; // = 0
#include Corner
#include Skin

void main()
{
    vec3 position = aPosition;
    vec3 normal = aNormal;
    skin(position, normal);
    vec4 world = uModel * vec4(position, 1.0);
    vec4 color = vec4(aColor.rgb * aColor.rgb, aColor.a);
    if (_BloodPower > 0.0)
    {
        // Whole faces turn, each at its own time, where they lie in the resting pose.
        vec3 place = floor(aPosition * 5.0 + aNormal * 1.5);
        float when = fract(sin(dot(place, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
        color.rgb = mix(color.rgb, vec3(0.17, 0.012, 0.01), smoothstep(when * 0.9, when * 0.9 + 0.15, _BloodPower * 0.5) * 0.9);
    }
    setCorner(world.xyz, mat3(uModel) * normal, aUv, color);
}
#endif
//@fragment
#include Surface
