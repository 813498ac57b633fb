using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>Something large that turns to glass while it hides the player or whoever stands beside him.</summary>
public sealed class SeeThrough : KeelBehaviour
{
    private const float FADED = 0.25f;
    private const float SECONDS = 0.25f;

    /// <summary>So much ground around him must be seen as well.</summary>
    private const float ROOM = 1.2f;

    private readonly List<Renderer> m_renderers = [];
    private readonly List<(Material Material, float Alpha, BlendMode Blend)> m_materials = [];
    private float m_alpha = 1;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;

    protected override void OnCreated() => Object.GetComponentsInChildren(m_renderers);

    protected override void OnUpdate()
    {
        var wanted = mainCamera.Object.ActiveInHierarchy && IsBefore(playerView.pos) ? FADED : 1;
        if (m_alpha != wanted) Show(Scalars.MoveTowards(m_alpha, wanted, Time.Delta / SECONDS));
    }

    private bool IsBefore(Vector3 player)
    {
        var eye = mainCamera.Transform.Position;
        var near = (eye - player).Flat().Normalized() * ROOM;
        var side = new Vector3(near.Z, 0, -near.X);
        foreach (var renderer in m_renderers)
        {
            var bounds = renderer.Bounds;
            if (bounds.IsCrossed(eye, player) || bounds.IsCrossed(eye, player + near)) return true;
            if (bounds.IsCrossed(eye, player + side) || bounds.IsCrossed(eye, player - side)) return true;
        }
        return false;
    }

    private void Show(float alpha)
    {
        m_alpha = alpha;
        if (m_materials.Count == 0) m_materials.AddRange(m_renderers.SelectMany(r => r.Materials).Select(m => (m, m.GetColor("_BaseColor").A, m.Blend)));
        foreach (var (material, own, blend) in m_materials)
        {
            material.SetColor("_BaseColor", material.GetColor("_BaseColor") with { A = own * alpha });
            material.Blend = alpha < 1 ? BlendMode.Alpha : blend;
        }
    }
}
