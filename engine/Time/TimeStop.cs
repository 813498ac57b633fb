namespace Quarry.Engine;

/// <summary>Game time stands still as long as this object is active.</summary>
public sealed class TimeStop : Component
{
    protected override void OnEnable() => Time.SetStopped(this, true);

    protected override void OnDisable() => Time.SetStopped(this, false);
}
