/*
 * Drives the blend shape weights of a face mesh from bone heights, in two stages. A timer, running
 * between StartUpdateWeights and StopUpdateWeights, queues shape numbers with their bones; the
 * next OnUpdate reads those bones, writes the weights and empties the queue. Init swaps the
 * authored bones for the figure's own, so it belongs before the start.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Moves a face: each of its shapes is taken on the more, the higher a bone of the figure stands.</summary>
public sealed class BlendShapeAnimations : Component
{
    private const float FULL = 100;

    [Authored] private List<BlendShapeData> m_blendShapes = [];
    [Authored] private SkinnedMeshRenderer m_skinnedMeshRenderer = null!;
    [Authored(Meaning = "Seconds")] private float m_updatePeriod = 0.1f;

    /// <summary>
    /// Assigning a new subscription disposes the former one, so starting twice leaves a single
    /// timer.
    /// </summary>
    private readonly SerialDisposable m_updateDisposable = new();

    /// <summary>Waiting for the next frame: the shape's number and its bone.</summary>
    private readonly Dictionary<int, Transform> m_jobs = [];

    /// <param name="bones">Those of the figure that wears this face, by name.</param>
    public void Init(IReadOnlyDictionary<string, Transform> bones)
    {
        foreach (var shape in m_blendShapes)
        {
            var name = shape.m_bone.Object.Name;
            // A bone that the figure lacks leaves the authored transform in place.
            if (bones.TryGetValue(name, out var bone)) shape.m_bone = bone;
            else LogService.LogError("Cant find bone " + name, nameof(BlendShapeAnimations));
        }
    }

    public void StartUpdateWeights() =>
        m_updateDisposable.Disposable = Observable.Interval(TimeSpan.FromSeconds(m_updatePeriod)).Subscribe(_ => UpdateWeights());

    public void StopUpdateWeights() => m_updateDisposable.Disposable = null;

    public void UpdateWeights()
    {
        if (!Object.ActiveSelf || m_skinnedMeshRenderer.Mesh is not { } mesh) return;
        foreach (var shape in m_blendShapes)
        {
            var index = Array.FindIndex(mesh.BlendShapes, s => s.Name == shape.m_name);
            // Keyed by shape number, so several ticks before one frame still leave a single job
            // for a shape.
            if (index >= 0) m_jobs[index] = shape.m_bone;
            else LogService.LogError("Cant find blend shape index for " + shape.m_name, nameof(BlendShapeAnimations));
        }
    }

    protected override void OnUpdate()
    {
        foreach (var (index, bone) in m_jobs)
        {
            // The sign of the height is dropped and the weight capped: -0.25 gives 25, 1.7 gives
            // 100.
            if (bone.IsAlive()) m_skinnedMeshRenderer.SetBlendShapeWeight(index, MathF.Min(MathF.Abs(bone.LocalPosition.Y * FULL), FULL));
        }
        m_jobs.Clear();
    }

    protected override void OnDestroy() => StopUpdateWeights();
}

public sealed class BlendShapeData : IAuthoredRecord
{
    [Authored] public string m_name = "";
    [Authored(Meaning = "Its height above where it hangs: 1 for all of the shape")] public Transform m_bone = null!;
}
