/*
 * Runs the crowd once a frame: it copies the units' places, updates the culling, advances the
 * animators, collects the visible units in batches and draws those. Units enter through
 * AddInstance and leave through RemoveInstance. Batches are shared: a VertexCache for each
 * renderer name, and in it a MaterialBlock for each set of materials. Their place in m_instances
 * is also their number in InstancedCulling, so the list and the spheres must change together.
 * LocationInitialized starts the updates and BeforeLocationUnload stops them.
 */
using AV.Q4.Client.Core.Animation.Instances.Culling;
using AV.Q4.Client.Core.Animation.Instances.Data.Renderer;
using AV.Q4.Client.Core.Animation.Instances.Data.Texture;
using AV.Q4.Client.Core.Animation.Instances.LOD;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances;

/// <summary>Moves and draws all units of a place together: one pass over plain numbers, and a draw call for 200 of them.</summary>
public sealed class BakedAnimSystem : KeelBehaviour
{
    public const int PREPARED_INSTANCES_COUNT = 1000;

    /// <summary>Seconds between two looks at who needs how much detail.</summary>
    private const float LOD_CALCULATE_FREQUENCY = 1;

    private static readonly ILog m_log = new Log<BakedAnimSystem>();

    private readonly List<BakedAnimInstance> m_instances = new(PREPARED_INSTANCES_COUNT);

    /// <summary>By the hash of the renderer's name.</summary>
    private readonly Dictionary<int, VertexCache> m_vertexCachePool = [];

    private InstancedCulling? m_culling;
    private float m_lodFrequencyTimeElapsed;
    private bool m_isInitialized;

    public IReadOnlyList<BakedAnimInstance> instances => m_instances;

    [Dependency] private TexturesContainer texturesContainer { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IResolver<InstancedCulling> cullingResolver { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public int IndexOf(BakedAnimInstance unit) => m_instances.IndexOf(unit);

    /// <summary>
    /// Without a culling, as before the first location, no unit counts as visible.
    /// </summary>
    public bool IsVisible(BakedAnimInstance unit) => m_culling?.IsVisible(unit) ?? false;

    public void AddInstance(BakedAnimInstance? unit, InstanceAnimationInfo info)
    {
        if (unit == null)
        {
            m_log.Error($"BakedAnimInstance is not added to the prefab '{info.m_animationTextureHash}'");
            return;
        }
        // The unit gets its batches before it joins the list, so OnUpdate does not meet a
        // half-prepared one.
        unit.InitializeAnimation(info);
        m_instances.Add(unit);
        // The new sphere is put at the end, as the unit is in the list, which keeps both numbers
        // equal.
        m_culling?.AddBoundingSphere(unit);
    }

    public void RemoveInstance(BakedAnimInstance unit)
    {
        // A unit that is not in the list, for example after the list was emptied for a new
        // location, must not lower the number of spheres.
        if (m_instances.Remove(unit)) m_culling?.RemoveBoundingSphere();
    }

    /// <summary>Forgets what was prepared for drawing; the units stay.</summary>
    public void Clear()
    {
        foreach (var block in m_vertexCachePool.Values.SelectMany(c => c.m_instanceBlockList.Values)) block.Clear();
        m_vertexCachePool.Clear();
    }

    /// <summary>Finds or makes the batches for each mesh of the unit.</summary>
    public void InitializeInstancedMesh(int fileKey, BakedAnimInstance unit, List<Transform> bones)
    {
        foreach (var level in unit.lodGroup.lodLevels)
        {
            for (var i = 0; i < level.m_skinnedMeshRenderers.Length; i++)
            {
                // The block takes the same place as its renderer; Lod.Update later adds the unit
                // to every block of the level.
                level.m_materialBlocks[i] =
                    GetBlock(GetCache(fileKey, level.m_skinnedMeshRenderers[i], bones), level.m_skinnedMeshRenderers[i], unit);
            }
        }
    }

    protected override void OnCreated()
    {
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    protected override void OnUpdate()
    {
        if (!m_isInitialized) return;
        // Places come first, because the spheres and the batches are both made from m_position.
        // The culling comes before Animate, which relies on isVisible being up to date.
        foreach (var unit in m_instances) unit.CopyPlace();
        m_culling!.Update();
        Animate(Time.Delta);
        foreach (var cache in m_vertexCachePool.Values)
        {
            foreach (var block in cache.m_instanceBlockList.Values) block.Draw();
        }
    }

    protected override void OnDestroy()
    {
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        Clear();
    }

    private void Animate(float delta)
    {
        m_lodFrequencyTimeElapsed += delta;
        // The time must exceed one second: with steps of 0.25 the fourth gives exactly 1 and does
        // nothing, the fifth gives 1.25 and triggers the choice. The rest is dropped, not carried
        // over.
        var choosesDetail = m_lodFrequencyTimeElapsed > LOD_CALCULATE_FREQUENCY;
        if (choosesDetail) m_lodFrequencyTimeElapsed = 0;
        var eye = cameraProvider.currentCamera.Transform.Position;
        foreach (var unit in m_instances)
        {
            if (unit.animator is not { canPlay: true } animator) continue;
            // Clips advance for unseen units too, so a unit that comes back into view is not stuck
            // at an old frame.
            animator.UpdateAnimation(delta);
            if (!unit.isVisible) continue;
            // Unseen units are passed over, so one that has just appeared keeps its former level
            // until the next choice.
            if (choosesDetail) unit.lodGroup.UpdateLod(eye, unit.m_position);
            unit.lodGroup.currentLod.Update(animator.animationTextureIndex, unit);
        }
    }

    private VertexCache GetCache(int fileKey, SkinnedMeshRenderer renderer, List<Transform> bones)
    {
        // The first renderer of a name decides mesh, file and bones for all later ones with that
        // name, so different meshes need different names.
        var key = NameHash.Of(renderer.Object.Name);
        if (m_vertexCachePool.TryGetValue(key, out var cache)) return cache;
        m_vertexCachePool[key] = cache = new VertexCache(fileKey, renderer.Mesh!);
        cache.Setup(renderer, bones);
        return cache;
    }

    private MaterialBlock GetBlock(VertexCache cache, SkinnedMeshRenderer renderer, BakedAnimInstance unit)
    {
        // The hash is a sum over material names, so the same materials in another order find the
        // same block.
        var key = Lod.GetMaterialsHash(renderer.SharedMaterials);
        if (cache.m_instanceBlockList.TryGetValue(key, out var block)) return block;
        var textures = texturesContainer.GetTexture(cache.m_boneTextureHash);
        return cache.m_instanceBlockList[key] = new MaterialBlock(cache.m_mesh, renderer.SharedMaterials, textures, unit, Transform);
    }

    private void OnLocationInitialized()
    {
        // Units added before this signal are forgotten here, so a location's units have to be
        // added after it.
        m_instances.Clear();
        m_culling = cullingResolver.Resolve();
        m_isInitialized = true;
    }

    private void OnBeforeLocationUnload()
    {
        // The units stay in the list until the next location begins, but without the flag OnUpdate
        // no longer touches them.
        Clear();
        m_isInitialized = false;
    }
}
