/*
 * Tests a tooltip that a button shows and hides through TooltipService: where it stands, where its
 * arrow points and what makes it go. The constructor registers the service, then reads a screen
 * with a target at the right edge and one tooltip; the tests click the target and ask the service
 * whether any tooltip is active.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Tooltips;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Meta.Tests.Screens;

public sealed class TooltipTests
{
    private readonly TooltipService m_service = new();
    private readonly Tooltip m_tooltip;
    private readonly RectTransform m_target;

    public TooltipTests()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(Tooltip).Assembly);
        ServiceLocator.Reset();
        // The locator gets the very instance that the tests question, before the scene with the
        // trigger and tooltip is read.
        ServiceLocator.InstantiateServiceLocator(() => ServiceLocator.instance!.Register<ITooltipService>(m_service));
        GameLoop.RunFrame(0.02f);
        var scene = new SceneReader("Tooltip") { Report = e => throw e }.ReadScene("""
            <scene name="Tooltip">
              <object name="Screen" id="screen" rect="fill">
                <Canvas/>
                <object name="Target" id="target" rect="right middle 100 60"><Button/><TooltipTrigger button="#target"><tooltipData target="#target" textLocaleKey="help"/></TooltipTrigger></object>
                <object name="Tooltip" rect="center middle 300 80">
                  <Tooltip textLocale="#text" arrow="#arrow"/>
                  <object name="Text" id="text" rect="fill"><Label/><AVLocalisedRichText/></object>
                  <object name="Arrow" id="arrow" rect="center bottom 18 18"/>
                </object>
              </object>
            </scene>
            """);
        Scenes.Replace(scene.Name, scene.Roots);
        GameLoop.RunFrame(0.02f);
        // The tooltip is hidden until someone asks for it, so the search has to include inactive
        // objects.
        m_tooltip = Scenes.FindAll<Tooltip>(includeInactive: true)[0];
        // The scene has a single Button, so this is the target.
        m_target = (RectTransform)Scenes.Find<Button>()!.Transform;
    }

    [Fact]
    public void It_stays_on_the_screen_and_points_at_its_target()
    {
        Assert.False(m_service.AnyTooltipActive());
        Click();
        var (rect, arrow) = ((RectTransform)m_tooltip.Transform, (RectTransform)m_tooltip.Object.FindChild("Arrow")!.Transform);
        // The tooltip is 300 wide, so its right end stops 36 short of the screen's edge.
        Assert.Equal(Screen.Width / 2 - 36 - 150, rect.AnchoredPosition.X, 0.5f);
        // Half the target's height, a gap as high as the arrow, and half the tooltip's height: its
        // middle is 88 above the target's.
        Assert.Equal(30 + 18 + 40, rect.AnchoredPosition.Y, 0.5f);
        // As far to the side as it can go, since the target is beyond the tooltip's end.
        Assert.Equal(150 - 30, arrow.AnchoredPosition.X, 0.5f);
    }

    [Fact]
    public void The_same_button_takes_it_away()
    {
        Click();
        Assert.True(m_service.AnyTooltipActive());
        Click();
        Assert.False(m_service.AnyTooltipActive());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_goes_when_its_target_is_hidden_or_moved_away(bool isHidden)
    {
        Click();
        // Neither case involves a click: the tooltip must notice by itself, within the next frame,
        // that its target is hidden or has moved by 50.
        if (isHidden) m_target.Object.SetActive(false);
        else m_target.AnchoredPosition += new System.Numerics.Vector2(0, 50);
        GameLoop.RunFrame(0.02f);
        Assert.False(m_service.AnyTooltipActive());
    }

    /// <summary>
    /// Press and release fall into separate frames, and one more runs before the caller looks at
    /// the result.
    /// </summary>
    private void Click()
    {
        Pointers.Press(m_target.Object);
        GameLoop.RunFrame(0.02f);
        Pointers.Release(m_target.Object);
        GameLoop.RunFrame(0.02f);
    }
}
