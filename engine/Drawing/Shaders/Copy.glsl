#ifdef VERTEX
#include ScreenFrame
#endif
//@fragment
#ifdef FRAGMENT
#include ScreenFrame

void main()
{
    fragColor = texture(_MainTex, vUv);
}
#endif
