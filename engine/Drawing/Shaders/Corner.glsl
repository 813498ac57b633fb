// What Surface wants to know of each corner. Faces are small, so haze between corners needs no working out anew.
out vec3 vWorld;
out vec3 vNormal;
out vec2 vUv;
out vec4 vColor;
out vec4 vHaze;
out vec3 vInSun; // place in the shadow picture
uniform mat4 uShadowMatrix;

void setCorner(vec3 world, vec3 normal)
{
    vWorld = world;
    vNormal = normal;
    vHaze = haze(world);
    vInSun = (uShadowMatrix * vec4(world, 1.0)).xyz * 0.5 + 0.5;
}
