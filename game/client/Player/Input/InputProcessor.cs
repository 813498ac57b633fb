using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// Gives the touches of each frame to the walking stick, then to the aiming stick, then to everyone else. Runs before
/// anything that moves.
/// </summary>
[ClassOrder(-10)]
public sealed class InputProcessor : KeelBehaviour, IInputRegistry
{
    private readonly List<IInputProcess> m_inputProcesses = [];

    [Dependency] private ITouchProvider touchProvider { get; set; } = null!;
    [Dependency("JoystickPlayer")] private IJoystickController joystickController { get; set; } = null!;
    [Dependency("JoystickCombat")] private IJoystickController joystickCombat { get; set; } = null!;

    public void RegisterProcess(IInputProcess process) => m_inputProcesses.Add(process);

    public void UnregisterProcess(IInputProcess process) => m_inputProcesses.Remove(process);

    protected override void OnUpdate()
    {
        touchProvider.Update();
        var touches = touchProvider.touches;
        joystickController.ProcessTouches(touches);
        joystickCombat.ProcessTouches(touches);
        // A receiver may unregister itself while it is being called.
        for (var i = 0; i < m_inputProcesses.Count; i++) m_inputProcesses[i].ProcessTouches(touches);
    }
}

/// <summary>Fingers on the glass, and the mouse as one more: some machines have both.</summary>
public sealed class MobileTouchProvider : ITouchProvider
{
    private readonly MouseTouchProvider m_mouse = new();

    public List<Touch> touches { get; } = [];

    public void Update()
    {
        touches.Clear();
        m_mouse.Update();
        touches.AddRange(m_mouse.touches);
        foreach (var touch in Input.Touches)
        {
            if (!touch.IsMouse && touch.IsDown) touches.Add(touch);
        }
    }
}

/// <summary>The mouse while its button is held.</summary>
public sealed class MouseTouchProvider : ITouchProvider
{
    public List<Touch> touches { get; } = [];

    public void Update()
    {
        touches.Clear();
        foreach (var touch in Input.Touches)
        {
            if (touch.IsMouse && touch.IsDown) touches.Add(touch);
        }
    }
}
