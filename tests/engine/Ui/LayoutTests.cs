using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

public class LayoutTests : UiTest
{
    [Fact]
    public void A_panel_grows_with_its_text_in_the_call_that_sets_it()
    {
        var panel = Add<Column>("Panel", Canvas, new Vector2(400, 10));
        panel.Padding = new Margins(20, 10, 20, 10);
        panel.Spacing = 8;
        panel.Object.AddComponent<LayoutPreferUpdater>();
        var title = Add<Label>("Title", panel);
        title.Text = "Title";
        var row = Add<Row>("Row", panel);
        var text = Add<Label>("Text", row);
        text.Object.AddComponent<LayoutHint>().GrowX = 1;
        text.Text = "Short";
        var height = panel.Rect.Height;
        Assert.Equal(20 + 8 + title.PreferredHeight + text.PreferredHeight, height, 1);

        text.Text = "A text of so many words that it must go on in another line, and perhaps in one more after that.";
        Assert.True(panel.Rect.Height > height + 50, $"{panel.Rect.Height} isn't more than {height}");
        Assert.Equal(360, text.Rect.Width, 2);
        row.Object.SetActive(false);
        Assert.Equal(20 + title.PreferredHeight, panel.Rect.Height, 1);
    }

    [Fact]
    public void Rows_share_what_is_left_and_take_what_is_missing_from_those_that_grow()
    {
        var row = Add<Row>("Row", Canvas, new Vector2(500, 40));
        row.Spacing = 10;
        var icon = Add<Image>("Icon", row, new Vector2(40));
        var name = Add<Image>("Name", row, new Vector2(100));
        var grows = name.Object.AddComponent<LayoutHint>();
        grows.GrowX = 1;
        var count = Add<Image>("Count", row, new Vector2(60));
        Assert.Equal((40f, 380f, 60f), (icon.Rect.Width, name.Rect.Width, count.Rect.Width));
        row.Rect.Width = 150;
        Assert.Equal(30, name.Rect.Width, 2);
    }

    [Fact]
    public void A_grid_flows_anew_when_children_come_and_go()
    {
        var grid = Add<Grid>("Grid", Canvas, new Vector2(330, 10));
        (grid.Cell, grid.Spacing) = (new Vector2(100, 50), new Vector2(10));
        grid.Object.AddComponent<LayoutPreferUpdater>();
        var cells = Enumerable.Range(0, 5).Select(i => Add<Image>("Cell" + i, grid)).ToList();
        Assert.Equal(110, grid.Rect.Height);
        var second = cells[1].Transform.Position;
        cells[0].Object.Destroy();
        cells[2].Object.SetActive(false);
        Assert.Equal(50, grid.Rect.Height);
        Assert.Equal(second.X - 110, cells[1].Transform.Position.X);
    }

    [Theory]
    [InlineData(AspectMode.FitInParent, 400, 200)]
    [InlineData(AspectMode.EnvelopeParent, 1000, 500)]
    public void An_aspect_fitter_follows_its_parent(AspectMode mode, float width, float height)
    {
        var parent = Add<Image>("Parent", Canvas, new Vector2(100));
        var fitter = Add<AspectFitter>("Child", parent);
        (fitter.Mode, fitter.Ratio) = (mode, 2);
        parent.Rect.Size = new Vector2(400, 500);
        Assert.Equal(new Vector2(width, height), fitter.Rect.Size);
        Assert.Equal(parent.Transform.Position, fitter.Transform.Position);
    }

    private sealed class Measurer : UiComponent
    {
        public float SeenWidth { get; private set; }

        protected override void OnWake() => SeenWidth = Rect.Width;
    }

    [Fact]
    public void Sizes_are_known_when_components_wake()
    {
        var template = SceneObject.CreateTemplate("Window", new RectTransform());
        ((RectTransform)template.Transform).Fill();
        template.AddComponent<Row>();
        var child = SceneObject.CreateTemplate("Child", new RectTransform());
        child.Transform.SetParent(template.Transform, keepWorld: false);
        child.AddComponent<LayoutHint>().GrowX = 1;
        child.AddComponent<Measurer>();
        var window = template.Clone(Canvas.Transform);
        Assert.Equal(1920, window.GetComponentInChildren<Measurer>()!.SeenWidth);
    }
}
