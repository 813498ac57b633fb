#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 3) in vec4 aColor;
out vec4 vColor;
uniform mat4 uModel;

void main()
{
    vColor = aColor;
    gl_Position = uViewProjection * uModel * vec4(aPosition, 1.0);
}
#endif
//@fragment
#ifdef FRAGMENT
in vec4 vColor;
out vec4 fragColor;
uniform vec4 _MetaGI; // = 0.212 0.227 0.259 1

void main()
{
    // The wall is painted as that light shows it.
    fragColor = vec4(vColor.rgb * _MetaGI.rgb / vec3(0.212, 0.227, 0.259), 1.0);
}
#endif
