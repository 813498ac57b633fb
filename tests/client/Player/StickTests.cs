using System.Numerics;
using AV.Q4.Client.Core;
using Quarry.Engine;

namespace Quarry.Client.Tests.Player;

public class StickTests
{
    private readonly Yard m_yard = new();
    private readonly Leftovers m_leftovers = new();
    private readonly CombatJoystick m_attack = Scenes.Find<CombatJoystick>()!;

    public StickTests() => Scenes.Find<InputProcessor>()!.RegisterProcess(m_leftovers);

    private void Touch(int finger, float x, float y)
    {
        InputFeed.Touch(finger, new Vector2(x, y));
        m_yard.Run(Yard.Frame);
    }

    [Fact]
    public void The_stick_follows_one_finger_and_lets_go()
    {
        var home = m_yard.Stick.GetComponentInChildren<Quarry.Engine.Ui.Image>(includeInactive: true)!.Rect;
        var place = home.Position;
        Touch(0, 300, 300);
        Assert.Equal(Vector2.Zero, m_yard.Stick.screenDir);
        Touch(0, 300, 320);
        Assert.Equal((Vector2.Zero, 0f), (m_yard.Stick.screenDir, m_yard.Stick.dirMagnitude));
        Touch(0, 300, 358);
        Assert.Equal(Vector2.UnitY, m_yard.Stick.screenDir);
        Assert.Equal(0.5f, m_yard.Stick.dirMagnitude, 0.01f);
        Touch(0, 700, 300);
        Assert.Equal((Vector2.UnitX, 1f), (m_yard.Stick.screenDir, m_yard.Stick.dirMagnitude));
        Assert.Empty(m_leftovers.Seen);

        InputFeed.Lift(0);
        m_yard.Run(2 * Yard.Frame);
        Assert.Equal((Vector2.Zero, 0f), (m_yard.Stick.screenDir, m_yard.Stick.dirMagnitude));
        Assert.Equal(place, home.Position);
    }

    [Fact]
    public void Each_finger_serves_one_stick_or_none()
    {
        InputFeed.Touch(1, new Vector2(200, 200));
        InputFeed.Touch(2, new Vector2(1716, 188));
        InputFeed.Touch(3, new Vector2(960, 800));
        m_yard.Run(2 * Yard.Frame);
        Assert.Equal([3], m_leftovers.Seen);
        Assert.True(m_attack.isPressed);
        Assert.False(m_attack.isMove);

        Touch(2, 1600, 188);
        Assert.True(m_attack.isMove);
        Assert.Equal(-1, m_attack.screenDir.X, 0.05f);
        InputFeed.Lift(2);
        m_yard.Run(2 * Yard.Frame);
        Assert.False(m_attack.isMove || m_attack.isPressed);
    }

    [Fact]
    public void Keys_come_before_fingers_and_a_hidden_stick_drops_its_finger()
    {
        Touch(0, 300, 300);
        Touch(0, 400, 300);
        m_yard.Hold(Key.W);
        m_yard.Run(Yard.Frame);
        Assert.Equal(Vector2.UnitY, m_yard.Stick.screenDir);
        Assert.Equal([0], m_leftovers.Seen);

        m_yard.Hold();
        m_yard.Run(Yard.Frame);
        Assert.Equal(Vector2.UnitX, m_yard.Stick.screenDir);
        m_yard.Stick.SetActive(false);
        m_yard.Run(Yard.Frame);
        m_yard.Stick.SetActive(true);
        Assert.Equal(Vector2.Zero, m_yard.Stick.screenDir);
    }

    [Fact]
    public void A_tap_beside_the_middle_is_no_drag_in_any_window()
    {
        Screen.SetWindowSize(1920, 1280);
        // The first touch switches the interface to buttons for thumbs.
        Touch(0, 300, 300);
        m_yard.Run(2 * Yard.Frame);
        var ring = m_attack.stick.WorldRect.Center;
        Touch(2, ring.X - 45, ring.Y);
        m_yard.Run(2 * Yard.Frame);
        Assert.True(m_attack.isPressed);
        Assert.False(m_attack.isMove);
    }

    /// <summary>Aiming turns the player while he walks another way.</summary>
    [Fact]
    public void The_attack_stick_turns_the_player()
    {
        m_yard.Put(0, -7);
        Touch(2, 1716, 188);
        Touch(2, 1600, 188);
        m_yard.Hold(Key.D);
        m_yard.Run(0.6f);
        Assert.True(m_yard.Player.Transform.Forward.X < -0.98f);
        Assert.True(m_yard.Position.X > 0.5f);
    }

    /// <summary>With a mouse the player aims from himself to the pointer. Clicks on buttons of the interface don't aim.</summary>
    [Fact]
    public void A_held_mouse_button_aims_from_the_player_to_the_pointer()
    {
        m_yard.Put(0, -7);
        Press(Screen.Width - 300, Screen.Height / 2);
        Assert.True(m_attack.isMove && m_attack.isPressed);
        Assert.Empty(m_leftovers.Seen);
        m_yard.Run(0.6f);
        Assert.True(m_yard.Player.Transform.Forward.X > 0.9f);
        // A click counts for a moment longer than it lasts, so that the player can turn. Then it is over.
        InputFeed.Lift(0);
        m_yard.Run(Yard.Frame);
        m_yard.Run(0.4f);
        Assert.False(m_attack.isMove || m_attack.isPressed);

        var button = m_attack.stick.Object.GetComponentInChildren<Quarry.Engine.Ui.Control>()!.Rect.WorldRect.Center;
        Press(button.X, button.Y);
        Assert.True(m_attack.isPressed);
        Assert.False(m_attack.isMove);
    }

    private void Press(float x, float y)
    {
        InputFeed.MovePointer(new Vector2(x, y));
        Touch(0, x, y);
    }

    private sealed class Leftovers : IInputProcess
    {
        public List<int> Seen { get; private set; } = [];

        public void ProcessTouches(List<Touch> touches) => Seen = [.. touches.Select(t => t.Finger)];
    }
}
