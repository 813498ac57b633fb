/*
 * Takes a freshly cloned piece off the skeleton it was made with and puts it on the avatar's.
 * AvatarSceneObject calls Init once it has cloned the piece, with the avatar's bones by name. The
 * piece's extra bone chains move over first, then its meshes are bound to bones of the same names,
 * then its faces start, and its own skeleton is destroyed.
 */
using Ambervale.Lodestar.MVVM.Views.Avatar;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>A piece of the avatar, made on a skeleton of its own, that moves over to the avatar's.</summary>
public sealed class AvatarElement : Component
{
    [Authored] private BodyPart m_bodyPart;
    [Authored] private List<SkinnedMeshRenderer> m_skinMeshes = [];
    [Authored(Meaning = "Its own skeleton, gone once it joined another")] private SceneObject m_root = null!;
    [Authored(Meaning = "What moves its face")] private List<BlendShapeAnimations> m_blendShapeAnimations = [];
    [Authored(Meaning = "Bones that the avatar itself lacks")] private List<AvatarCustomComponent> m_avatarCustomComponents = [];

    public BodyPart bodyPart => m_bodyPart;

    public IReadOnlyList<SkinnedMeshRenderer> skinMeshes => m_skinMeshes;

    /// <param name="bones">The avatar's, by name.</param>
    public void Init(IReadOnlyDictionary<string, Transform> bones)
    {
        // Bones that only this piece brings, by name; where two share a name, the later one is
        // kept.
        var customBones = new Dictionary<string, Transform>();
        foreach (var custom in m_avatarCustomComponents)
        {
            foreach (var bone in custom.Object.GetComponentsInChildren<Transform>()) customBones[bone.Object.Name] = bone;
        }
        foreach (var custom in m_avatarCustomComponents) custom.Init(bones);
        foreach (var mesh in m_skinMeshes) Rebind(mesh, bones, customBones);
        foreach (var face in m_blendShapeAnimations)
        {
            face.Init(bones);
            face.StartUpdateWeights();
        }
        // Must stay last: the extra chains have left by now, and would go with this skeleton if
        // they still hung below it.
        m_root.OrNull()?.Destroy();
    }

    protected override void OnDestroy()
    {
        // These parts were moved to the avatar, so they don't go with this object.
        foreach (var custom in m_avatarCustomComponents) custom.OrNull()?.Object.Destroy();
    }

    /// <summary>
    /// Swaps the mesh's bones for namesakes. With "Spine" on the avatar and "Tail" only in an extra
    /// chain, the mesh gets the avatar's Spine and the piece's Tail.
    /// </summary>
    private static void Rebind(SkinnedMeshRenderer mesh, IReadOnlyDictionary<string, Transform> bones, Dictionary<string, Transform> customBones)
    {
        if (mesh.RootBone is { } root)
        {
            if (bones.TryGetValue(root.Object.Name, out var newRoot)) mesh.RootBone = newRoot;
            else EngineLog.Error("Cant find bone " + root.Object.Name);
        }
        var found = new List<Transform>();
        foreach (var bone in mesh.Bones)
        {
            var name = bone.Object.Name;
            // The avatar's bone is tried first, so it wins over an extra bone of the same name.
            if (bones.TryGetValue(name, out var same) || customBones.TryGetValue(name, out same)) found.Add(same);
            else EngineLog.Error("Cant find bone " + name);
        }
        mesh.Bones = found;
    }
}
