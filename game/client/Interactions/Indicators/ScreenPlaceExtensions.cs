using System.Numerics;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.InteractiveObjects;

public static class ScreenPlaceExtensions
{
    /// <summary>Puts a part of the interface over a point of the world, if that can be seen.</summary>
    public static bool TryPlaceOnScreen(this Transform transform, CameraComponent camera, Vector3 point, IPlayerView player)
    {
        if (camera.FindPlaceOnScreen(point, player) is not { } place) return false;
        transform.Position = place;
        return true;
    }

    /// <summary>Null for what lies behind the camera, or while another one is in use.</summary>
    /// <param name="room">See <see cref="KeepOffPlayer"/>.</param>
    public static Vector3? FindPlaceOnScreen(this CameraComponent camera, Vector3 point, IPlayerView player, float room = 0)
    {
        var seen = camera.WorldToScreen(point);
        return seen.Z <= 0 || !camera.Object.ActiveInHierarchy ? null : camera.KeepOffPlayer(seen, player.pos, room) with { Z = 0 };
    }

    /// <summary>A sign that would cover the player stands above his head instead, and glides there as he comes.</summary>
    /// <param name="room">Room that is left free between the sign and the player's head, for another sign.</param>
    public static Vector3 KeepOffPlayer(this CameraComponent camera, Vector3 place, Vector3 player, float room = 0)
    {
        const float PLAYER_HEIGHT = 1.9f;
        const float SIGN_SIZE = 56;
        var (feet, head) = (camera.WorldToScreen(player), camera.WorldToScreen(player + Vector3.UnitY * PLAYER_HEIGHT));
        var (height, above) = (head.Y - feet.Y, head.Y + SIGN_SIZE * 0.75f + room);
        if (feet.Z <= 0 || height <= 0 || place.Y <= feet.Y || place.Y >= above) return place;
        var beside = Math.Clamp((height * 0.2f + SIGN_SIZE - MathF.Abs(place.X - feet.X)) / (SIGN_SIZE * 0.6f), 0, 1);
        var upward = Math.Clamp((place.Y - feet.Y) / (height * 0.35f), 0, 1);
        return place with { Y = float.Lerp(place.Y, above, beside * upward) };
    }
}
