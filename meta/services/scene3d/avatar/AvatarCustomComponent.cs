/*
 * Moves its own object, not the authored bone, under the avatar's bone that has the same name as
 * the authored one; AvatarElement.Init calls it.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>A chain of bones that comes with a piece and hangs on one of the avatar's.</summary>
public sealed class AvatarCustomComponent : Component
{
    [Authored(Meaning = "The bone whose namesake it hangs on")] private Transform m_rootBoneToConnect = null!;

    public void Init(IReadOnlyDictionary<string, Transform> bones)
    {
        var name = m_rootBoneToConnect.Object.Name;
        if (!bones.TryGetValue(name, out var bone))
        {
            LogService.LogError("Cant find root " + name + " in base root", nameof(AvatarCustomComponent));
            return;
        }
        // With the local values reset, the chain sits exactly on the bone, whatever its place was
        // in the piece.
        Transform.SetParent(bone, keepWorld: false);
        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }
}
