/*
 * Tests small widgets that move, scale, hold or choose things, each in a scene of its own. Show
 * wraps a piece of XML in a screen with a canvas and returns two named transforms and the widget;
 * the test then calls the widget, runs frames by hand and reads the result. Nothing moves between
 * those frames, so the expected numbers are exact.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Timelines;
using Quarry.Engine.Ui;

namespace Quarry.Meta.Tests.Screens;

public sealed class MotionWidgetTests
{
    public MotionWidgetTests()
    {
        EngineParts.Start();
        // The reader can create the widgets named in the XML only after their assembly is
        // registered, so this precedes every Show.
        ClassRegistry.Add(typeof(SimpleUIService).Assembly);
    }

    /// <summary>
    /// Text with too few numbers, or with a word among them, gives the zero vector and no
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("1.5, 2, 3", 1.5f, 2, 3)]
    [InlineData("1, 2", 0, 0, 0)]
    [InlineData("1, 2, wide", 0, 0, 0)]
    public void Three_numbers_make_a_vector(string text, float x, float y, float z) =>
        Assert.Equal(new Vector3(x, y, z), TransformChangeComponent.StringToVector3(text));

    [Fact]
    public void Something_rises_to_the_height_of_its_target_and_is_gone()
    {
        var (moved, target, mover) = Show<TransformMoveComponent>("""
            <object name="A" rect="center middle 10 10 30 -100"/><object name="B" rect="center middle 10 10 200 60"/>
            <object name="Mover"><TransformMoveComponent progress="0.5"/></object>
            """);
        mover.Setup(moved, target);
        GameLoop.RunFrame(0.02f);
        // Only the height follows the target: from -100 to 60 is 160, and half of that leads to
        // -20. X stays 30, although the target is at 200.
        Assert.Equal(new Vector2(30, -20), moved.AnchoredPosition);
        // Clear destroys the moved object as well as forgetting it, so a caller must not use it
        // afterwards.
        mover.Clear();
        Assert.False(moved.IsAlive());
        Assert.False(mover.isSetuped);
    }

    [Fact]
    public void A_sheet_begins_beside_its_place_each_time_it_appears()
    {
        var (sheet, _, mover) = Show<OnActivationMoveRectPosition>("""
            <object name="A" id="sheet" rect="center middle 10 10 5 7"/><object name="B" rect="fill"/>
            <object name="Mover"><OnActivationMoveRectPosition moveVector="0 -50 0" rectTransform="#sheet"/></object>
            """);
        // The second round is the real test. The sheet was left at zero, as an animation might
        // leave it, and must still begin at 7 - 50 = -43; an offset from where it stood would give
        // -50.
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(new Vector2(5, -43), sheet.AnchoredPosition);
            sheet.AnchoredPosition = Vector2.Zero;
            mover.Object.SetActive(false);
            mover.Object.SetActive(true);
        }
    }

    [Fact]
    public void A_menu_that_was_coming_when_the_player_left_is_whole_when_he_returns()
    {
        var load = SceneReader.LoadAsset;
        // LoadAsset is a static hook, so it is swapped only while the scene is read and then put
        // back. The timeline that "Come" gets grows the menu from nothing to full size.
        SceneReader.LoadAsset = (_, _) => new Timeline { Moves = [new() { Field = "scale", Keys = "0 0 0 0; 1 1 1 1" }] };
        var (menu, _, helper) = Show<TimelineHelper>("""
            <object name="A" id="menu" rect="fill"><TimelinePlayer playOnWake="no"/></object><object name="B" rect="fill"/>
            <object name="Mover"><TimelineHelper playableDirector="#menu" openAsset="Come"/></object>
            """);
        SceneReader.LoadAsset = load;
        helper.Open();
        // After a tenth of a second the menu is still growing. Hiding it now stops the timeline
        // midway, and without the helper it would come back too small.
        GameLoop.RunFrame(0.1f);
        menu.Object.SetActive(false);
        menu.Object.SetActive(true);
        Assert.Equal(Vector3.One, menu.LocalScale);
    }

    [Fact]
    public void A_lock_follows_its_picture_but_not_the_tile_that_carries_both()
    {
        var (tile, picture, follower) = Show<AVPositionConstant>("""
            <object name="A" id="tile" rect="center middle 10 10"><object name="Picture" id="picture" rect="fill"/><object name="Lock" rect="center middle 4 4"><AVPositionConstant root="#tile" parent="#picture" weight="0.5"/></object></object>
            """, "Picture");
        // Activate must come before the moves, since the follower measures from where things stand
        // then. The tile's 100 carry picture and lock alike and add nothing; the picture's own 8
        // count with weight 0.5, which gives 4.
        follower.Activate();
        tile.Position += new Vector3(100, 0, 0);
        picture.LocalPosition += new Vector3(0, 8, 0);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(new Vector3(0, 4, 0), follower.Transform.LocalPosition);
        // Switched off and on again, the follower starts from its own place.
        follower.Object.SetActive(false);
        Assert.Equal(Vector3.Zero, follower.Transform.LocalPosition);
    }

    [Fact]
    public void A_long_press_ends_when_its_window_closes_under_the_finger()
    {
        var (_, _, button) = Show<LongClickButton>("""
            <object name="A" rect="fill"/><object name="B" rect="fill"/><object name="Button" rect="fill"><LongClickButton clickDuration="0.03"/></object>
            """);
        var told = new List<string>();
        button.onLongClick.Add(() => told.Add("held"));
        button.onLongClickFinished.Add(() => told.Add("over"));
        button.OnPointer(new PointerEvent { Kind = PointerKinds.Down });
        // Three frames make 0.06 seconds, past the clickDuration of 0.03, so the press counts as
        // held. No release is ever sent: "over" can come only from hiding the button.
        for (var frame = 0; frame < 3; frame++) GameLoop.RunFrame(0.02f);
        button.Object.SetActive(false);
        Assert.Equal(["held", "over"], told);
    }

    [Fact]
    public void Content_keeps_its_size_only_while_its_window_comes_and_goes()
    {
        var (content, _, _) = Show<ScaleWhileOpenClose>("""
            <object name="A" rect="center middle 10 10"><ScaleWhileOpenClose windows="#window"/></object><object name="B" id="window" rect="fill"><AnimatedUIWindow/></object>
            """);
        var window = Scenes.FindAll<AnimatedUIWindow>(includeInactive: true)[0];
        // The window is in motion from Open until OnOpenFinished and again from Close. In those
        // spans the scale is forced to 1; in between, the 0.5 set by the test is left alone.
        window.Open();
        Assert.Equal(1, ScaleAfterFrame());
        window.OnOpenFinished();
        Assert.Equal(0.5f, ScaleAfterFrame());
        window.Close();
        Assert.Equal(1, ScaleAfterFrame());

        float ScaleAfterFrame()
        {
            // Set anew on each call, because the frame before may have put the scale back to 1.
            content.LocalScale = new Vector3(0.5f);
            GameLoop.RunFrame(0.02f);
            return content.LocalScale.X;
        }
    }

    [Fact]
    public void A_list_knows_the_choices_that_it_was_made_with_and_begins_with_the_first()
    {
        // The names A and B are there for Show: the items container comes back as the first
        // transform and the "hard" choice as the second.
        var (items, second, list) = Show<CustomDropDown>("""
            <object name="List" id="list" rect="fill">
              <Canvas/>
              <CustomDropDown canvas="#list" dropDownButton="#open" outsideButton="#outside" blockerObject="#blocker" itemsContainer="#items" dropObject="#drop" dropObjectMask="#drop" selector="#selector" itemPref="#easy"/>
              <object name="Open" id="open" rect="fill"><Button/></object><object name="Outside" id="outside" rect="fill"><Button/></object><object name="Blocker" id="blocker" rect="fill"/>
              <object name="Selector" id="selector" rect="fill"><CustomDropDownSelector contentHolder="#selector"/></object>
              <object name="Drop" id="drop" rect="fill"><object name="A" id="items" rect="fill">
                <object name="Easy" id="easy" rect="fill"><Button/><Label text=""/><AVLocalisedRichText/><TextDropDownItem id="easy" selectButton="#easy" contentHolder="#easy" text="#easy"/></object>
                <object name="B" id="hard" rect="fill"><Button/><Label text=""/><AVLocalisedRichText/><TextDropDownItem id="hard" selectButton="#hard" contentHolder="#hard" text="#hard"/></object>
              </object></object>
            </object>
            """);
        // Sorted, so that the test does not depend on the order of the keys.
        Assert.Equal(["easy", "hard"], list.items.Keys.Order());
        Assert.Equal("easy", list.selectedItem!.id);
        list.SelectItemWithoutAnimation("hard", false);
        // The chosen item moves to the front of its container, so "hard", second in the XML, is
        // now the first child.
        Assert.Same(second, items.Children[0]);
    }

    /// <summary>
    /// The XML must contain an object named A and one with the second name, or First throws.
    /// Inactive objects are searched too, so a widget may start hidden. Each call replaces the
    /// scene before it.
    /// </summary>
    private static (RectTransform First, RectTransform Second, T Widget) Show<T>(string objects, string second = "B") where T : Component
    {
        var scene = new SceneReader("Motion") { Report = e => throw e }.ReadScene($"""
            <scene><object name="Screen" rect="fill"><Canvas/>{objects}</object></scene>
            """);
        Scenes.Replace("Motion", scene.Roots);
        return (Find("A"), Find(second), scene.Roots[0].GetComponentInChildren<T>(includeInactive: true)!);

        RectTransform Find(string name) => scene.Roots[0].GetComponentsInChildren<RectTransform>(includeInactive: true).First(t => t.Object.Name == name);
    }
}
