/*
 * Tests that FastRewardButtonView opens its popup only while the player's generator is enabled.
 * The test registers the view models, adds a small screen to the active scene and changes the
 * generator in the model; a counter on the popup command stands for the window.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Clicker;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine;
using Quarry.Engine.Ui;
using Quarry.Meta.Tests.Core;
using Quarry.Meta.Tests.ViewModels;
using R3;

namespace Quarry.Meta.Tests.Screens;

public sealed class FastRewardButtonTests : IDisposable
{
    /// <summary>
    /// The test uses ServiceLocator.instance without creating it, so it relies on these two having
    /// done so.
    /// </summary>
    private readonly HubSession m_hub = new("newPlayer");
    private readonly WindowTree m_windows = new();

    public void Dispose()
    {
        ServiceLocator.Reset();
        m_windows.Dispose();
        m_hub.Dispose();
    }

    /// <summary>Without a generator there is nothing to hurry, and the server refuses.</summary>
    [Fact]
    public void It_can_be_pressed_only_once_there_is_a_generator()
    {
        // Set before the view models and the view exist, so that they start from the disabled
        // state.
        m_hub.Model.generator.Value = new() { enabled = false };
        var popups = new PopupViewModel(m_hub.Model, m_windows.Service, new NoConfigs());
        var opened = 0;
        popups.openFastRewardPopupCommand.Subscribe(_ => opened++);
        // Both are registered before the view is read and added, so that it can find them from its
        // first moment.
        ServiceLocator.instance!.Register(popups)
            .Register(new GeneratorViewModel(m_hub.Model, m_hub.Queue, m_hub.Factory, m_hub, new CombineSubscriptionService(), m_hub));
        var scene = new SceneReader("Clicker") { Report = e => throw e }.ReadScene("""
            <scene name="Clicker">
              <object name="Screen" rect="fill">
                <Canvas/>
                <object name="Fast" id="fast" rect="center middle 100 100">
                  <Button/>
                  <FastRewardButtonView openFastRewardButton="#fast" fastRewardWindowKey="REWARD_POPUP" tooltipButton="#why"/>
                  <object name="Why" id="why" rect="fill"/>
                </object>
              </object>
            </scene>
            """);
        // The roots join the active scene instead of replacing it, which leaves standing what is
        // already there.
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        var button = Scenes.Find<FastRewardButtonView>()!.Object;
        Assert.True(button.FindChild("Why")!.ActiveSelf);
        Press();
        Assert.Equal(0, opened);

        // A new object is assigned, because a reactive property tells its subscribers about a new
        // value, not about a change inside the old one. The hint must vanish at once, as no frame
        // runs before the next check.
        m_hub.Model.generator.Value = new() { enabled = true };
        Assert.False(button.FindChild("Why")!.ActiveSelf);
        Press();
        Assert.Equal(1, opened);

        // A whole frame follows the release, so a click that is handled late is still counted
        // before opened is read.
        void Press()
        {
            GameLoop.RunFrame(0.02f);
            Pointers.Press(button);
            Pointers.Release(button);
            GameLoop.RunFrame(0.02f);
        }
    }
}
