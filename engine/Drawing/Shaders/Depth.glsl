#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
uniform mat4 uViewProjection;
uniform mat4 uModel;
#include Skin

void main()
{
    vec3 position = aPosition;
    vec3 normal = vec3(0.0);
    skin(position, normal);
    gl_Position = uViewProjection * (uModel * vec4(position, 1.0));
}
#endif
//@fragment
#ifdef FRAGMENT
void main()
{
}
#endif
