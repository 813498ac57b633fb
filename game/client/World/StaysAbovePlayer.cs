using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Rain and the like: falls only where the player is, wherever he goes.</summary>
[ClassOrder(20)]
public sealed class StaysAbovePlayer : KeelBehaviour
{
    [Authored(Meaning = "From his feet")] private Vector3 m_offset = new(0, 9, 2);

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    protected override void OnLateUpdate() => Transform.Position = playerView.pos + m_offset;
}
