#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
uniform mat4 uViewProjection;
#include CrowdPose

void main()
{
    vec3 position = aPosition;
    vec3 normal = vec3(0.0);
    pose(position, normal);
    gl_Position = uViewProjection * vec4(position, 1.0);
}
#endif
//@fragment
#ifdef FRAGMENT
void main()
{
}
#endif
