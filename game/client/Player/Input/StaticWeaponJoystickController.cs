using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Aims a mounted weapon with one finger while another fires. It comes and goes with the weapon's controls.</summary>
public sealed class StaticWeaponJoystickController : BaseJoystickController, IInputProcess
{
    protected override bool takesPresses => true;

    [Dependency] private IInputRegistry inputRegistry { get; set; } = null!;

    protected override void OnEnable() => inputRegistry.RegisterProcess(this);

    protected override void OnDisable() => inputRegistry.UnregisterProcess(this);

    /// <summary>The weapon hears the keys by itself.</summary>
    protected override bool UpdateFromButtons() => false;

    protected override Rect UpdateRect() => new(0, 0, Screen.Width / 3, Screen.Height / 2);
}
