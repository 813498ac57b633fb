// A ball of light: clear in the middle, bright at its rim. The mesh is round, so that places on it are its normals.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
out vec3 vWorld;
out vec3 vNormal;
uniform mat4 uModel;

void main()
{
    vec4 world = uModel * vec4(aPosition, 1.0);
    vWorld = world.xyz;
    vNormal = mat3(uModel) * aPosition;
    gl_Position = uViewProjection * world;
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
in vec3 vNormal;
out vec4 fragColor;
uniform vec4 _BaseColor; // = 1 0.75 0.3 0.6
uniform float _ColorFresnel; // = 1
uniform float _ColorFresnelPower; // = 2
uniform float _DepthMidPoint; // = 0.5
uniform float _DepthMidPointStrength; // = 0
uniform float _DepthPower; // = 8
uniform float _DepthFresnel; // = 0

void main()
{
    // 1 where one looks through its middle, 0 at its rim.
    float depth = abs(dot(normalize(vNormal), normalize(uEye.xyz - vWorld)));
    float edge = 1.0 - depth;
    float rim = _ColorFresnel * pow(edge, _ColorFresnelPower);
    // A second ring, at one depth of the ball.
    float ring = _DepthMidPointStrength * pow(1.0 - min(abs(depth - _DepthMidPoint), 1.0), _DepthPower) * mix(1.0, edge, _DepthFresnel);
    fragColor = vec4(_BaseColor.rgb, _BaseColor.a * min(rim + ring, 1.0));
}
#endif
