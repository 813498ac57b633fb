using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

public class FormTests : UiTest
{
    private TextField AddField(string name, float y)
    {
        var background = Add<Image>(name, Canvas, new Vector2(400, 64), new Vector2(0, y));
        var area = Add<Mask>("Area", background, new Vector2(360, 64));
        var label = Add<Label>("Text", area);
        label.Rect.Fill();
        // Keeps the field asleep until everything that it refers to is there.
        background.Object.SetActive(false);
        var field = background.Object.AddComponent<TextField>();
        field.Label = label;
        background.Object.SetActive(true);
        return field;
    }

    [Fact]
    public void A_form_is_filled_in_with_the_keyboard_alone_in_russian()
    {
        var (name, town) = (AddField("Name", 200), AddField("Town", 100));
        town.CharacterLimit = 6;
        var agrees = Add<Image>("Agrees", Canvas, new Vector2(48)).Object.AddComponent<Toggle>();
        var send = Add<Image>("Send", Canvas, new Vector2(200, 64), new Vector2(0, -100)).Object.AddComponent<Button>();
        var sent = "";
        send.Clicked.Add(() => sent = $"{name.Text}, {town.Text}, {agrees.IsOn}");

        Press(Key.Tab);
        Write("Анна Ивановна");
        Press(Key.LeftControl, Key.Backspace);
        Write("Щукина");
        Press(Key.Tab);
        Write("Новгород");
        Press(Key.Tab);
        Press(Key.Space);
        Press(Key.Tab);
        Press(Key.Enter);
        Assert.Equal("Анна Щукина, Новгор, True", sent);
    }

    [Fact]
    public void A_switch_that_was_set_while_hidden_appears_as_it_is()
    {
        var toggle = Add<Image>("Agrees", Canvas, new Vector2(48)).Object.AddComponent<Toggle>();
        toggle.OnMark = new SceneObject("On", toggle.Transform);
        toggle.IsOn = true;
        toggle.Object.SetActive(false);
        toggle.IsOn = false;
        toggle.Object.SetActive(true);
        Assert.False(toggle.OnMark.ActiveSelf);
    }

    [Fact]
    public void Text_is_cut_copied_and_pasted()
    {
        var field = AddField("Name", 0);
        var changes = new List<string>();
        field.Changed += changes.Add;
        field.Text = "один два";
        field.StartEditing();
        Press(Key.End);
        InputFeed.SetKey(Key.LeftShift, true);
        for (var i = 0; i < 3; i++) Press(Key.Left);
        InputFeed.SetKey(Key.LeftShift, false);
        Assert.Equal((5, 8), field.Selection);
        Press(Key.LeftControl, Key.X);
        Press(Key.Home);
        Press(Key.LeftControl, Key.V);
        Assert.Equal("дваодин ", field.Text);
        Assert.Equal(["один два", "один ", "дваодин "], changes);
    }

    [Fact]
    public void The_caret_moves_between_lines()
    {
        var field = AddField("Comment", 0);
        field.Kind = TextFieldKind.Lines;
        field.Label!.Wraps = true;
        Press(Key.Tab);
        Write("первая");
        Press(Key.Enter);
        Write("2");
        Press(Key.Up);
        Write("!");
        Press(Key.End);
        Write("?");
        Press(Key.Down);
        Assert.Equal("п!ервая?\n2", field.Text);
        Assert.Equal(field.Text.Length, field.Caret);
    }

    [Fact]
    public void What_a_popup_covers_is_out_of_the_keyboards_reach()
    {
        AddField("Behind", 0);
        var popup = Add<Image>("Popup", Canvas, new Vector2(1920, 1080));
        var ok = Add<Image>("Ok", popup, new Vector2(100)).Object.AddComponent<Button>();
        Press(Key.Tab);
        Press(Key.Tab);
        Assert.Equal(ok, Focus.Current);
    }

    [Fact]
    public void Arrows_go_to_the_nearest_control_that_way_and_move_a_list_until_it_is_seen()
    {
        Button Put(string name, Component parent, float x, float y) =>
            Add<Image>(name, parent, new Vector2(100), new Vector2(x, y)).Object.AddComponent<Button>();
        var (first, below, farRight, near) = (Put("First", Canvas, -500, 300), Put("Below", Canvas, -500, 100), Put("Far", Canvas, 800, 290), Put("Near", Canvas, -300, 330));
        var view = Add<HitArea>("List", Canvas, new Vector2(400, 300), new Vector2(-500, -200));
        var content = Add<Mask>("Content", Add<Mask>("View", view, new Vector2(400, 300)), new Vector2(400, 900));
        content.Rect.Pin(new Vector2(0.5f, 1), content.Rect.Size);
        var (shown, hidden) = (Put("Shown", content, 0, 380), Put("Hidden", content, 0, 0));
        view.Object.AddComponent<ScrollView>().Content = content.Rect;

        var went = new List<Control?>();
        foreach (var key in new[] { Key.Down, Key.Right, Key.Right, Key.Right, Key.Left, Key.Left, Key.Down, Key.Down, Key.Down })
        {
            Press(key);
            went.Add(Focus.Current);
        }
        Assert.Equal([first, near, farRight, farRight, near, first, below, shown, hidden], went);
        Assert.Contains(hidden, HitTest.At(hidden.Rect.WorldRect.Center).Select(g => g.GetComponent<Control>()));
    }

    [Fact]
    public void The_focus_goes_back_to_what_opened_a_popup()
    {
        var opens = Add<Image>("Opens", Canvas, new Vector2(100)).Object.AddComponent<Button>();
        var popup = Add<Image>("Popup", Canvas, new Vector2(1920, 1080));
        Add<Image>("Ok", popup, new Vector2(100)).Object.AddComponent<Button>().Clicked.Add(() => popup.Object.SetActive(false));
        popup.Object.SetActive(false);
        opens.Clicked.Add(() => popup.Object.SetActive(true));
        Press(Key.Tab);
        Press(Key.Enter);
        Press(Key.Right);
        Press(Key.Enter);
        Frame();
        Assert.False(popup.Object.ActiveSelf);
        Assert.Equal(opens, Focus.Current);
    }
}
