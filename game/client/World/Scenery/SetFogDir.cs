/*
 * Moves a material's offset a little in every frame, horizontally along the direction from the
 * player to a fixed centre and vertically at a speed of its own.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Lets mist drift from the player to a place, as if something there drew breath.</summary>
public sealed class SetFogDir : KeelBehaviour
{
    private const string OFFSET = "_PositionOffset";
    /// <summary>
    /// Compared with a squared length, so the limit is about 3162 units.
    /// </summary>
    private const float FARTHEST = 9_999_999;

    [Authored] private Vector3 m_center;
    [Authored(Meaning = "Units a second")] private float m_speed;
    [Authored(Meaning = "How fast it changes its shape")] private float m_speedY;
    [Authored(Meaning = "Left out: that of the mesh beside it")] private Material? m_material;

    private Vector3 m_prevPosition;

    [Dependency] private IPlayerView player { get; set; } = null!;

    protected override void OnCreated() => m_material ??= GetComponent<Renderer>()?.Material;

    protected override void OnUpdate()
    {
        if (m_material == null) return;
        // NaN needs its own test, because a comparison with it is false and it would stay in the
        // sum for good.
        if (float.IsNaN(m_prevPosition.X) || m_prevPosition.LengthSquared() > FARTHEST) m_prevPosition = Vector3.Zero;
        // Height is dropped before normalizing, so it doesn't slow the drift.
        var way = (m_center - player.pos).WithY(0).Normalized();
        m_prevPosition += new Vector3(way.X * m_speed, m_speedY, way.Z * m_speed) * Time.Delta;
        m_material.SetVector(OFFSET, new Vector4(m_prevPosition, 0));
    }
}
