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
        // The field is woken last, with everything that it refers to.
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
}
