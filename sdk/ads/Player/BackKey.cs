using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>Hears the key that means "back", whether the controls are in the picture or not.</summary>
internal sealed class BackKey : Component
{
    public event Action? Pressed;

    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.Escape)) Pressed?.Invoke();
    }
}
