/*
 * Holds what the crowd code needs to know of one unit: its place, levels of detail, visibility and
 * animator. Setup comes first, because it builds the lodGroup that InitializeAnimation and the
 * visibility check depend on. BakedAnimSystem.AddInstance then calls InitializeAnimation, which
 * registers the meshes with the shared batches and starts a clip. From then on the system copies
 * the place each frame and reads the plain fields, until OnDestroy takes the unit out of its list.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation.Instances.LOD;
using AV.Q4.Client.Core.Animation.Instances.Utils;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.Instances;

/// <summary>The body of one unit, drawn together with all others of its kind.</summary>
public sealed class BakedAnimInstance : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BakedAnimInstance>();

    [Authored(Meaning = "Number of the clip that it begins with")] private int m_startAnimation;
    [Authored(Meaning = "Begins up to a frame later than others")] private bool m_isRandomOffset = true;
    [Authored] private bool m_castsShadows = true;
    [Authored(Meaning = "Otherwise it stays as bright as in the sun")] private bool m_canReceiveShadow = true;

    public Vector3 m_position;
    public Quaternion m_rotation = Quaternion.Identity;

    public LodGroup lodGroup { get; private set; } = null!;

    public bool isVisible { get; set; }

    public float cullingRadius { get; private set; }

    /// <summary>Loading has ended: the unit can play clips, or loading failed and it never will.</summary>
    public bool isInitialized { get; private set; }

    /// <summary>Which of its kind's looks it has.</summary>
    public int textureTileIndex { get; set; }

    /// <summary>Its eyes go out.</summary>
    public bool isDead { get; set; }

    public InstancedAnimator? animator { get; private set; }

    public bool castsShadows => m_castsShadows;

    public bool canReceiveShadow => m_canReceiveShadow;

    [Dependency] private BakedAnimSystem instanceSystem { get; set; } = null!;

    /// <summary>Switches off what would draw the unit by itself. It may be inactive.</summary>
    public void Setup()
    {
        // The box below is built around m_position, so the place must be copied first.
        CopyPlace();
        lodGroup = LodGroup.Of(Object);
        // Starting from a small box gives even a unit without skinned meshes a culling radius
        // above zero.
        var box = Bounds.Around(m_position, new Vector3(0.5f));
        foreach (var renderer in lodGroup.baseLod.m_skinnedMeshRenderers) box = box.With(renderer.Bounds);
        foreach (var renderer in lodGroup.lodLevels.SelectMany(l => l.m_skinnedMeshRenderers)) renderer.Enabled = false;
        // The radius is the whole longest edge, not half of it: extents of (0.5, 1, 0.5) give a
        // size of (1, 2, 1) and a radius of 2.
        var size = box.Extents * 2;
        cullingRadius = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
    }

    public void InitializeAnimation(InstanceAnimationInfo info)
    {
        try
        {
            Prepare(info);
        }
        catch (Exception e)
        {
            // One kind that can't be drawn doesn't keep the others away.
            m_log.Error(e.ToString());
        }
        // Set after a failure too, so this flag alone does not promise an animator; if Prepare
        // fails before making one, the system's Animate skips the unit.
        isInitialized = true;
    }

    public void CopyPlace() => (m_position, m_rotation) = (Transform.Position, Transform.Rotation);

    /// <summary>
    /// Before Setup there is no lodGroup and the unit counts as unseen; afterwards the culling is
    /// asked at once instead of waiting for its next event.
    /// </summary>
    protected override void OnEnable() => isVisible = lodGroup != null && instanceSystem.IsVisible(this);

    protected override void OnDisable() => isVisible = false;

    protected override void OnDestroy()
    {
        if (instanceSystem.IsAlive()) instanceSystem.RemoveInstance(this);
    }

    private void Prepare(InstanceAnimationInfo info)
    {
        if (lodGroup.baseLod.m_skinnedMeshRenderers.Length == 0) throw new InvalidOperationException($"{Object.Name} has no bones to move");
        var bones = BonesUtility.MergeBones(lodGroup.baseLod.m_skinnedMeshRenderers);
        // Extra bones go behind the merged ones, so the numbers of the mesh bones stay as they
        // were.
        if (info.m_extraBone != null) BonesUtility.FindBones(Object, bones, info.m_extraBone);
        instanceSystem.InitializeInstancedMesh(info.m_animationTextureHash, this, bones);
        animator = new InstancedAnimator(info.m_animationData);
        animator.PlayAnimation(m_startAnimation, m_isRandomOffset ? Luck.Fate.NextSingle() : 0);
    }
}
