using System.Numerics;
using AV.Q4.Client.Core.Combat;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>Something large that turns to glass while it hides the player, whoever stands beside him, or an enemy.</summary>
public sealed class SeeThrough : KeelBehaviour
{
    private const float FADED = 0.25f;

    /// <summary>For an enemy alone: he is seen, and so is what he stands behind.</summary>
    private const float HALF_FADED = 0.45f;

    private const float SECONDS = 0.25f;

    /// <summary>How far around the player the ground must be seen as well.</summary>
    private const float ROOM = 1.2f;

    /// <summary>Half an enemy's height: who is seen from there up isn't hidden.</summary>
    private const float WAIST = 0.95f;

    /// <summary>
    /// How much smaller each box is than its mesh. Otherwise a car would turn to glass for a player who only leans on it, though its
    /// bumpers and its roof hide little of him.
    /// </summary>
    private const float EDGE = 0.3f;

    private readonly List<(Matrix4x4 ToLocal, Bounds Bounds)> m_boxes = [];
    private readonly List<(Material Material, float Alpha, BlendMode Blend, int Order)> m_materials = [];
    private float m_alpha = 1;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;

    protected override void OnCreated()
    {
        // Each box is turned like its mesh: along the world's axes, it would be larger than a mesh that stands askew.
        foreach (var renderer in Object.GetComponentsInChildren<MeshRenderer>())
        {
            if (renderer.Mesh is { } mesh && Matrix4x4.Invert(renderer.Transform.WorldMatrix, out var toLocal))
                m_boxes.Add((toLocal, mesh.Bounds.Grown(-EDGE)));
        }
    }

    protected override void OnUpdate()
    {
        var wanted = FindWanted();
        if (m_alpha != wanted) Show(Scalars.MoveTowards(m_alpha, wanted, Time.Delta / SECONDS));
    }

    private float FindWanted()
    {
        if (!mainCamera.Object.ActiveInHierarchy) return 1;
        return IsBefore(playerView.pos) ? FADED : IsBeforeEnemy() ? HALF_FADED : 1;
    }

    private bool IsBefore(Vector3 player)
    {
        var eye = mainCamera.Transform.Position;
        var near = (eye - player).Flat().Normalized() * ROOM;
        var side = new Vector3(near.Z, 0, -near.X);
        return Hides(eye, player) || Hides(eye, player + near) || Hides(eye, player + side) || Hides(eye, player - side);
    }

    private bool IsBeforeEnemy()
    {
        var eye = mainCamera.Transform.Position;
        // Asked in every frame, in which foreach or a predicate would allocate.
        for (var i = 0; i < combat.characters.Count; i++)
        {
            var character = combat.characters[i];
            if (character.IsFightingEnemy() && Hides(eye, character.pos + Vector3.UnitY * WAIST)) return true;
        }
        return false;
    }

    private bool Hides(Vector3 eye, Vector3 place)
    {
        foreach (var (toLocal, bounds) in m_boxes)
        {
            if (bounds.IsCrossed(Vector3.Transform(eye, toLocal), Vector3.Transform(place, toLocal))) return true;
        }
        return false;
    }

    private void Show(float alpha)
    {
        m_alpha = alpha;
        if (m_materials.Count == 0)
        {
            var all = Object.GetComponentsInChildren<Renderer>().SelectMany(r => r.Materials);
            m_materials.AddRange(all.Select(m => (m, m.GetColor("_BaseColor").A, m.Blend, m.Order)));
        }
        foreach (var (material, own, blend, order) in m_materials)
        {
            material.SetColor("_BaseColor", material.GetColor("_BaseColor") with { A = own * alpha });
            // After smoke and blood, which are seen through it.
            (material.HidesInside, material.Blend, material.Order) = alpha < 1 ? (true, BlendMode.Alpha, order + 1) : (false, blend, order);
        }
    }
}
