using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Sound;

/// <summary>
/// The player's ears. What is left and right depends on the picture: sounds come from where their cause is seen.
/// Without a listener the camera hears.
/// </summary>
public sealed class SoundListener : Component
{
    private static readonly List<SoundListener> s_active = [];

    internal static Vector3 Place => Ears?.Position ?? Vector3.Zero;

    internal static Vector3 Right => (Camera.Main?.Transform ?? Ears)?.Right ?? Vector3.UnitX;

    private static Transform? Ears => s_active.Count > 0 ? s_active[^1].Transform : Camera.Main?.Transform;

    internal static void Reset() => s_active.Clear();

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached() => s_active.Remove(this);
}
