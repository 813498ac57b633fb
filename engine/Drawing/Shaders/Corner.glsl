// What Surface wants to know of each corner.
out vec3 vWorld;
#ifdef PLAIN
#include Light
out vec4 vShaded;
out vec3 vSunny;
#else
out vec3 vNormal;
out vec2 vUv;
out vec4 vColor;
out vec2 vEdges;
#endif
out vec3 vPlace; // in the shadow picture
uniform mat4 uShadowMatrix;
uniform vec4 uShadowEdge; // turns places in it into 7 where shadows begin to fade, and 8 where there are none
uniform float uTwoSided; // 1: what shows its back is lit from there

void setCorner(vec3 world, vec3 normal, vec2 uv, vec4 color)
{
    normal = normalize(normal);
    if (uTwoSided > 0.0 && dot(normal, uEye.xyz - world) < 0.0) normal = -normal;
    vWorld = world;
    vPlace = (uShadowMatrix * vec4(world, 1.0)).xyz * 0.5 + 0.5;
    gl_Position = uViewProjection * vec4(world, 1.0);
    vec2 far = abs(vPlace.xy * uShadowEdge.x + uShadowEdge.yz);
    vec2 edges = vec2(clamp(max(far.x, far.y) - 7.0, 0.0, 1.0), corners(clamp(gl_Position.xy / max(gl_Position.w, 0.1), -1.2, 1.2) * uCorner));
#ifdef PLAIN
    shine(world, normal, color.rgb, edges, vShaded.rgb, vSunny);
    vShaded.a = _BaseColor.a * color.a;
#else
    vNormal = normal;
    vUv = uv;
    vColor = color;
    vEdges = edges;
#endif
    // Or faces that the sun barely touches would lie in their own shadow.
    vPlace.z -= 0.0018 - 0.0012 * max(dot(normal, -uSunDirection.xyz), 0.0);
}
