// A material laid over the whole picture: includes this and reads what was drawn so far from _MainTex.
#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
out vec2 vUv;

void main()
{
    vUv = aPosition.xy * 0.5 + 0.5;
    gl_Position = vec4(aPosition.xy, 0.0, 1.0);
}
#endif
#ifdef FRAGMENT
in vec2 vUv;
out vec4 fragColor;
uniform sampler2D _MainTex;
#endif
