using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

public class RectTests : UiTest
{
    [Fact]
    public void On_screen_canvases_a_place_in_the_world_is_a_place_on_the_screen()
    {
        var box = Add<Image>("Box", Canvas, new Vector2(100, 50));
        Assert.Equal(new Vector3(960, 540, 0), box.Transform.Position);
        box.Transform.Position = new Vector3(300, 200, 0);
        Assert.Equal(new Rect(250, 175, 100, 50), box.Rect.WorldRect);
        Screen.Orientation = ScreenOrientation.Portrait;
        Assert.Equal(1.5f, Canvas.Scale);
        Assert.Equal(new Vector2(720, 1280), Canvas.Rect.Size);
        Assert.Equal(new Vector2(1080, 1920), Canvas.Rect.WorldRect.Size);
    }

    /// <summary>Signs over the world are put in their places in every frame. If that counted as a change, all would be drawn anew.</summary>
    [Fact]
    public void What_is_put_where_it_is_already_has_not_moved()
    {
        var box = Add<Image>("Box", Canvas, new Vector2(100, 50));
        box.Transform.Position = new Vector3(300.3f, 200.7f, 0);
        var version = box.Transform.Version;
        box.Transform.Position = new Vector3(300.3f, 200.7f, 0);
        Assert.Equal(version, box.Transform.Version);
        box.Transform.Position = new Vector3(300.3f, 200.7f, 1);
        Assert.True(box.Transform.Version > version);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.5f, 960)]
    [InlineData(1, 1920)]
    public void The_anchored_position_counts_from_the_pivots_share_of_the_anchors(float pivot, float expected)
    {
        var box = Add<Image>("Box", Canvas);
        (box.Rect.AnchorMin, box.Rect.AnchorMax, box.Rect.Pivot) = (Vector2.Zero, Vector2.One, new Vector2(pivot));
        box.Rect.SizeOffset = new Vector2(-100, 0);
        Assert.Equal(1820, box.Rect.Width);
        Assert.Equal(expected, box.Transform.Position.X, 2);
    }

    [Fact]
    public void Hanging_below_another_parent_in_place_keeps_place_and_size_offset()
    {
        var left = Add<Image>("Left", Canvas, new Vector2(200), new Vector2(-500, 0));
        var right = Add<Image>("Right", Canvas, new Vector2(400), new Vector2(500, 100));
        var child = Add<Image>("Child", left, new Vector2(20), new Vector2(10, 10));
        var place = child.Transform.Position;
        child.Transform.SetParent(right.Transform);
        Assert.Equal(place, child.Transform.Position);
        Assert.Equal(new Vector2(20), child.Rect.SizeOffset);
        Assert.Equal(new Vector2(-990, -90), child.Rect.AnchoredPosition);
    }

    [Fact]
    public void Files_say_where_a_rectangle_is_in_words()
    {
        var scene = new SceneReader("test").ReadScene("""
            <scene>
              <object name="Root" rect="center middle 1000 500">
                <object name="Corner" rect="right top 100 40 -8 -8"/>
                <object name="Bar" rect="fill bottom -20 30"/>
                <object name="All" rect="fill 10"/>
              </object>
            </scene>
            """);
        var root = scene.Roots[0];
        Rect Of(string name) => ((RectTransform)root.FindChild(name)!.Transform).WorldRect;
        Assert.Equal(new Rect(392, 202, 100, 40), Of("Corner"));
        Assert.Equal(new Rect(-490, -250, 980, 30), Of("Bar"));
        Assert.Equal(new Rect(-490, -240, 980, 480), Of("All"));
    }
}
