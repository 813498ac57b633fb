using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

public class PointerTests : UiTest
{
    private readonly List<string> m_heard = [];

    private T Listen<T>(T component, PointerKinds kinds)
        where T : UiComponent
    {
        component.Object.AddComponent<PointerTrigger>().Add(kinds, e => m_heard.Add($"{component.Name} {e.Kind}"));
        return component;
    }

    [Fact]
    public void Releasing_tells_up_then_click_then_the_end_of_the_drag()
    {
        Listen(Add<Image>("Pad", Canvas, new Vector2(200)), PointerKinds.Down | PointerKinds.Up | PointerKinds.Click | PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag);
        Touch(960, 540);
        Touch(964, 540);
        Touch(990, 540);
        Lift();
        Assert.Equal(["Pad Down", "Pad BeginDrag", "Pad Drag", "Pad Up", "Pad Click", "Pad EndDrag"], m_heard);
    }

    [Fact]
    public void A_drag_that_begins_on_a_marker_moves_the_map_and_is_no_click()
    {
        var map = Listen(Add<Image>("Map", Canvas, new Vector2(800)), PointerKinds.Down | PointerKinds.Drag);
        var marker = Add<Image>("Marker", map, new Vector2(60)).Object.AddComponent<Button>();
        var clicks = 0;
        marker.Clicked.Add(() => clicks++);
        Touch(960, 540);
        Lift();
        Assert.Equal(1, clicks);
        Touch(960, 540);
        Touch(985, 540);
        Assert.False(marker.IsPressed);
        Lift();
        Assert.Equal(1, clicks);
        Assert.Equal(["Map Drag"], m_heard);
    }

    [Fact]
    public void Hit_only_graphics_are_reported_but_let_pointers_through_and_others_swallow_them()
    {
        var button = Listen(Add<Image>("Button", Canvas, new Vector2(200)), PointerKinds.Down);
        var zone = Add<HitArea>("Zone", Canvas, new Vector2(300));
        zone.Hits = Hits.TestOnly;
        Assert.Equal([zone, button], HitTest.At(new Vector2(960, 540)));
        Touch(960, 540);
        Lift();
        Assert.Single(m_heard);
        var blocker = Add<Image>("Blocker", Canvas, new Vector2(300));
        blocker.Color = Drawing.Color.Clear;
        Touch(960, 540);
        Lift();
        Assert.Single(m_heard);
        blocker.Object.AddComponent<UiGroup>().TakesHits = false;
        Touch(960, 540);
        Assert.Equal(2, m_heard.Count);
    }

    [Fact]
    public void A_higher_canvas_comes_first_and_a_disabled_one_not_at_all()
    {
        var low = Listen(Add<Image>("Low", Canvas, new Vector2(200)), PointerKinds.Down);
        var above = Add<Canvas>("Above", null);
        above.SortingOrder = 10;
        Listen(Add<Image>("High", above, new Vector2(200)), PointerKinds.Down);
        Touch(960, 540);
        Lift();
        above.Enabled = false;
        Touch(960, 540);
        Lift();
        (above.Enabled, above.TakesHits) = (true, false);
        Touch(960, 540);
        Assert.Equal(["High Down", "Low Down", "Low Down"], m_heard);
        Assert.True(low.IsAlive());
    }

    [Fact]
    public void Two_fingers_hold_two_buttons()
    {
        var left = Add<Image>("Left", Canvas, new Vector2(100), new Vector2(-300, 0)).Object.AddComponent<Button>();
        var right = Add<Image>("Right", Canvas, new Vector2(100), new Vector2(300, 0)).Object.AddComponent<Button>();
        right.Interactable = false;
        Touch(660, 540);
        Touch(1260, 540, finger: 1);
        Assert.True(left.IsPressed && right.IsPressed);
        Lift();
        Assert.False(left.IsPressed);
        Assert.True(right.IsPressed);
    }

    [Fact]
    public void Masks_cut_pointers_off_and_holes_let_them_through()
    {
        var behind = Add<Image>("Behind", Canvas, new Vector2(50));
        var shade = Add<Image>("Shade", Canvas, new Vector2(1000));
        var hole = Add<Hole>("Hole", Add<HitArea>("Holder", shade), new Vector2(100));
        hole.Transform.Parent!.Object.GetComponent<HitArea>()!.Destroy();
        Assert.Equal(behind, HitTest.Top(new Vector2(960, 540)));
        Assert.Equal(shade, HitTest.Top(new Vector2(1020, 540)));

        var view = Add<Mask>("View", Canvas, new Vector2(100), new Vector2(700, 0));
        view.Shape = MaskShape.Ellipse;
        var wide = Add<Image>("Wide", view, new Vector2(400));
        Assert.Equal(wide, HitTest.Top(new Vector2(1660, 540)));
        Assert.Null(HitTest.Top(new Vector2(1704, 584)));
    }

    [Fact]
    public void Escape_presses_the_topmost_close_button_only()
    {
        var closed = new List<string>();
        foreach (var name in (string[])["Window", "Popup"])
        {
            var panel = Add<Image>(name, Canvas, new Vector2(500));
            var close = Add<Image>("Close" + name, panel, new Vector2(40)).Object.AddComponent<Button>();
            close.Object.AddComponent<Shortcut>().Key = Key.Escape;
            close.Clicked.Add(() =>
            {
                closed.Add(name);
                panel.Object.SetActive(false);
            });
        }
        Press(Key.Escape);
        Assert.Equal(["Popup"], closed);
        Press(Key.Escape);
        Assert.Equal(["Popup", "Window"], closed);
    }

    [Theory]
    [InlineData(true, 2, 1)]
    [InlineData(true, 0.5f, 0)]
    [InlineData(false, 2, 0)]
    public void A_key_held_until_a_window_closes_counts_where_holding_matters(bool countsWhenHeld, float held, int expected)
    {
        var button = Add<Image>("Button", Canvas, new Vector2(100)).Object.AddComponent<Button>();
        var shortcut = button.Object.AddComponent<Shortcut>();
        (shortcut.Key, shortcut.CountsWhenHeld) = (Key.F, countsWhenHeld);
        var presses = 0;
        button.Clicked.Add(() => presses++);
        var window = Add<Image>("Window", Canvas, new Vector2(500));
        for (var at = 0f; at < 3; at += 1 / 60f)
        {
            InputFeed.SetKey(Key.F, at < held);
            window.Object.SetActive(at < 1);
            Frame();
        }
        Assert.Equal(expected, presses);
    }

    [Fact]
    public void A_tap_shorter_than_a_frame_presses_and_releases()
    {
        var button = Add<Image>("Button", Canvas, new Vector2(100)).Object.AddComponent<Button>();
        button.Object.AddComponent<Shortcut>().Key = Key.F;
        var presses = 0;
        button.Clicked.Add(() => presses++);
        InputFeed.SetKey(Key.F, true);
        InputFeed.SetKey(Key.F, false);
        Frame(2);
        Assert.Equal(1, presses);
        Assert.False(button.IsPressed);
    }
}
