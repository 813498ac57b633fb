/*
 * Loads clothing models, binds their skinned mesh to the figure's own skeleton and swaps it for
 * what the body part showed before. SetClothing awaits the model, Attach rebinds its mesh to bones
 * looked up by name, and Show retires the old part and records the new one. RemoveClothing goes
 * through the same Show with the default mesh. Both count up a request number for the part, so
 * that a load overtaken by a newer call discards its model. OnCreated has to run before either,
 * since it fills the tables of bones and parts.
 */
using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Dressing;

public enum BodyPartType
{
    TORSO = 0,
    LEGS = 1,
    FEET = 2,
    HANDS = 3,
    HEAD = 4,
    /// <summary>
    /// Not a part but the length of the arrays that are indexed by part, so the values above must
    /// run from 0 without gaps. A new part also needs a case in DefaultMesh, or OnCreated throws.
    /// </summary>
    BODY_PARTS_COUNT = 5,
}

/// <summary>What one part of the body shows: its own bare mesh, or clothing with the model that brought it.</summary>
public sealed record BodyPart(SkinnedMeshRenderer skinnedMesh, InstantiationHandle? model = null);

/// <summary>Puts clothing onto the bones of the figure it sits on, in place of what that part of the body showed.</summary>
public sealed class PlayerClothingInstantiator : KeelBehaviour
{
    private static readonly ILog m_log = new Log<PlayerClothingInstantiator>();

    [Authored(Meaning = "The topmost bone")] private Transform m_rootBone = null!;
    [Authored] private SkinnedMeshRenderer m_defaultTorso = null!;
    [Authored] private SkinnedMeshRenderer m_defaultLegs = null!;
    [Authored] private SkinnedMeshRenderer m_defaultFeet = null!;
    [Authored] private SkinnedMeshRenderer m_defaultHands = null!;
    [Authored] private SkinnedMeshRenderer m_defaultHead = null!;

    private readonly Dictionary<string, Transform> m_boneNames = [];
    /// <summary>
    /// The number of the latest call for each part. If SetClothing takes 1 for the legs and
    /// RemoveClothing then makes it 2, the load finds 1 != 2 when it ends and releases its model.
    /// </summary>
    private readonly int[] m_requests = new int[(int)BodyPartType.BODY_PARTS_COUNT];
    private BodyPart[] m_bodyParts = [];

    /// <summary>A mesh has just begun to show.</summary>
    public event Action<SceneObject>? ClothLoaded;

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    /// <summary>Ends when the part shows the model, or when there is none. Of several calls for a part the last one counts.</summary>
    public async Task SetClothing(BodyPartType part, string address)
    {
        m_log.Info($"Trying to wear dress {address} on part {part}");
        var request = ++m_requests[(int)part];
        var model = await resourceManager.InstantiateAsyncWithHandle(address, Transform);
        if (IsDestroyed || request != m_requests[(int)part])
        {
            model.Release();
            return;
        }
        if (Attach(model) is not { } cloth)
        {
            m_log.Info($"Body part {address} was not instantiated");
            m_log.Warning($"Can't create body part {part}, address: {address}");
            return;
        }
        m_log.Info($"Body part {part} created, address: {address}");
        cloth.skinnedMesh.Object.Name = $"Worn {part}";
        // Must be read before Show replaces the entry. The root bone is handed on from the mesh
        // shown until now, and so comes down from the default mesh through every change of
        // clothes.
        cloth.skinnedMesh.RootBone = m_bodyParts[(int)part].skinnedMesh.RootBone;
        Show(part, cloth);
    }

    public void RemoveClothing(BodyPartType part)
    {
        // Makes a load still under way for this part out of date, so that it can't put clothing
        // back on after the removal.
        m_requests[(int)part]++;
        Show(part, new BodyPart(DefaultMesh(part)));
    }

    protected override void OnCreated()
    {
        FillBoneNamesRecoursively(m_rootBone);
        m_bodyParts = [.. Enumerable.Range(0, (int)BodyPartType.BODY_PARTS_COUNT).Select(i => new BodyPart(DefaultMesh((BodyPartType)i)))];
        m_log.Info("Default body parts were created");
    }

    private void FillBoneNamesRecoursively(Transform bone)
    {
        // Parents come before their children; if two bones share a name, the first one met is
        // kept.
        m_boneNames.TryAdd(bone.Object.Name, bone);
        foreach (var child in bone.Children) FillBoneNamesRecoursively(child);
    }

    private SkinnedMeshRenderer DefaultMesh(BodyPartType part) => part switch
    {
        BodyPartType.TORSO => m_defaultTorso,
        BodyPartType.LEGS => m_defaultLegs,
        BodyPartType.FEET => m_defaultFeet,
        BodyPartType.HANDS => m_defaultHands,
        BodyPartType.HEAD => m_defaultHead,
        _ => throw new ArgumentOutOfRangeException(nameof(part), $"Unsupported body part: {part}"),
    };

    /// <summary>The model's mesh moves to the figure; the rest of the model stays hidden, since the mesh may need its bones.</summary>
    private BodyPart? Attach(InstantiationHandle model)
    {
        if (model.Result?.GetComponentInChildren<SkinnedMeshRenderer>() is not { } mesh)
        {
            // The handle is released here, so a caller that gets null must not release it again.
            model.Release();
            return null;
        }
        // The mesh leaves the model's hierarchy before the model is hidden below, so that a mesh
        // from further down isn't hidden with it.
        mesh.Transform.SetParent(Transform, keepWorld: false);
        ReplaceBones(mesh);
        model.Result.SetActive(false);
        return new BodyPart(mesh, model);
    }

    private void ReplaceBones(SkinnedMeshRenderer mesh)
    {
        // All or nothing: if a single bone has no namesake in the figure, the mesh keeps all the
        // bones of its own model, and is still shown.
        if (mesh.Bones.Find(b => !m_boneNames.ContainsKey(b.Object.Name)) is { } stranger)
        {
            m_log.Error($"Can't find bone {stranger.Object.Name} in old skeleton!");
            return;
        }
        mesh.Bones = [.. mesh.Bones.Select(b => m_boneNames[b.Object.Name])];
    }

    private void Show(BodyPartType part, BodyPart next)
    {
        var last = m_bodyParts[(int)part];
        // A worn mesh was moved out of its model, so it is destroyed separately from the release
        // of the handle. A default mesh is only hidden, because it will be needed again.
        if (last.model is { } model)
        {
            last.skinnedMesh.Object.Destroy();
            model.Release();
        }
        else
        {
            last.skinnedMesh.Object.SetActive(false);
        }
        // Has to come after the hiding above. When a bare part is made bare again, the last and
        // the next mesh are the same object, and the other order would leave it hidden.
        next.skinnedMesh.Object.SetActive(true);
        m_bodyParts[(int)part] = next;
        // Raised for default meshes too, so listeners also hear of clothes that were taken off.
        ClothLoaded?.Invoke(next.skinnedMesh.Object);
    }
}
