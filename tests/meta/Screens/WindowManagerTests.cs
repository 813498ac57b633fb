using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.ScreenService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;
using static Ambervale.Controllers;
using static Ambervale.Lodestar.Services.ScreenService.Windows;

namespace Quarry.Meta.Tests.Screens;

public sealed class WindowManagerTests : IDisposable
{
    private readonly WindowTree m_hub = new();

    private SimpleUIService Ui => m_hub.Service;

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void A_window_opens_with_everything_that_holds_it()
    {
        Assert.Equal("", m_hub.Shown);
        Ui.Open(PROFILE_CONTROLLER, PROFILE_SCREEN);
        Assert.Equal("Menu Profile ProfileScreen", m_hub.Shown);
        Assert.Equal([MENU_CONTROLLER, PROFILE_CONTROLLER], Ui.GetStack());
        Assert.Equal(PROFILE_SCREEN, Ui.GetCurrentWindow()!.key);
        Assert.Empty(Ui.GetPathToController(PROFILE_CONTROLLER));
    }

    [Fact]
    public void The_way_back_leads_through_the_holders()
    {
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Open(PROFILE_CONTROLLER, PROFILE_SCREEN);
        Ui.Open(PROFILE_CONTROLLER, SETTINGS_SCREEN);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Assert.Equal("Menu Hub", m_hub.Shown);

        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Profile Settings", m_hub.Shown);
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Profile ProfileScreen", m_hub.Shown);
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Clicker", m_hub.Shown);
        Assert.Equal(CLICKER_SCREEN, Ui.GetCurrentWindow()!.key);
    }

    [Fact]
    public void Behind_the_first_window_there_is_the_main_screen()
    {
        Ui.OpenPreviousWindow();
        Assert.Equal(["Cant open previous because controller stack is empty"], m_hub.Warnings);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Clicker", m_hub.Shown);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Ui.GetController(MENU_CONTROLLER)!.CloseCurrentWindow();
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Clicker", m_hub.Shown);
    }

    [Fact]
    public void Opening_the_window_before_by_hand_is_going_back()
    {
        var menu = Ui.GetController(MENU_CONTROLLER)!;
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Assert.Equal([CLICKER_SCREEN], menu.GetStack());
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Assert.Equal([CLICKER_SCREEN, HUB_SCREEN], menu.GetStack());

        Ui.Open(MENU_CONTROLLER, GAMES_SCREEN);
        Assert.Equal([GAMES_SCREEN], menu.GetStack());
        Assert.Equal("Menu Hub Games", m_hub.Shown);
    }

    [Fact]
    public void To_enter_a_holder_again_is_not_going_back()
    {
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Open(PROFILE_CONTROLLER, PROFILE_SCREEN);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Ui.GetController(PROFILE_CONTROLLER)!.ClearStack();
        Ui.Open(PROFILE_CONTROLLER, SETTINGS_SCREEN);
        Assert.Equal("Menu Profile Settings", m_hub.Shown);
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Hub", m_hub.Shown);
    }

    [Fact]
    public void A_holder_that_opens_its_own_page_stands_on_the_way_back_once()
    {
        var profile = (BaseWindow)Ui.GetController(MENU_CONTROLLER)!.GetWindow(PROFILE_HOLDER)!;
        profile.openStarted.Add(() => Ui.Open(PROFILE_CONTROLLER, PROFILE_SCREEN));
        Ui.Open(PROFILE_CONTROLLER, PROFILE_SCREEN);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        // As after a form that nobody shall come back to.
        Ui.ClearCachedWindows();
        Ui.Open(PROFILE_CONTROLLER, PROFILE_SCREEN);
        Ui.Open(MENU_CONTROLLER, HUB_SCREEN);
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Profile ProfileScreen", m_hub.Shown);
        Assert.Equal([MENU_CONTROLLER, PROFILE_CONTROLLER], Ui.GetStack());
        Ui.OpenPreviousWindow();
        Assert.Equal("Menu Clicker", m_hub.Shown);
    }

    [Fact]
    public void Closing_a_popup_brings_the_one_below_forward()
    {
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Open(POPUPS_CONTROLLER, ERROR_POPUP);
        Ui.Open(POPUPS_CONTROLLER, REWARD_POPUP);
        Assert.Equal([MENU_CONTROLLER], Ui.GetStack());
        Ui.Close(POPUPS_CONTROLLER, REWARD_POPUP);
        Assert.Equal(ERROR_POPUP, Ui.GetCurrentWindow()!.key);
        Ui.Close(POPUPS_CONTROLLER, ERROR_POPUP);
        Assert.Equal(CLICKER_SCREEN, Ui.GetCurrentWindow()!.key);
        Assert.Equal("Menu Clicker Popups", m_hub.Shown);
    }

    [Fact]
    public void A_message_is_still_the_current_window_when_the_loading_screen_over_it_has_gone()
    {
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Open(HELP_CONTROLLER, SIMPLE_EXAMPLE_POPUP);
        Ui.Open(HELP_CONTROLLER, BLOCKING_SCREEN);
        Ui.Close(HELP_CONTROLLER, BLOCKING_SCREEN);
        Assert.Equal(SIMPLE_EXAMPLE_POPUP, Ui.GetCurrentWindow()!.key);
    }

    [Fact]
    public void What_makes_no_sense_is_refused_and_changes_nothing()
    {
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Open(GACHA_CONTROLLER, GACHA_SCREEN);
        Ui.Open(MENU_CONTROLLER, GACHA_SCREEN);
        Ui.Open(MENU_CONTROLLER, CLICKER_SCREEN);
        Ui.Close(MENU_CONTROLLER, HUB_SCREEN);
        Ui.Close(POPUPS_CONTROLLER, HUB_SCREEN);
        Assert.Equal(
            [
                "Failed open GACHA_CONTROLLER, GACHA_SCREEN. Controller not found",
                "Cant openWindow GACHA_SCREEN because it not registered",
                "Cant openWindow CLICKER_SCREEN because it is already opened",
                "Cant closeWindow HUB_SCREEN because it already closed or closing",
                "Cant closeWindow HUB_SCREEN because it not registered",
            ],
            m_hub.Warnings);
        Assert.Equal("Menu Clicker", m_hub.Shown);
    }

    [Fact]
    public void The_hosts_canvases_are_hidden_and_come_back_as_they_were()
    {
        var (high, off, gone, own) = (AddCanvas(1200, true), AddCanvas(3, false), AddCanvas(1, true), AddCanvas(960, true));
        own.Object.AddComponent<MetaCanvas>();
        var bubble = AddCanvas(970, true);
        bubble.Transform.SetParent(own.Transform);
        Ui.ShiftUserCanvasesOrders();
        Assert.Equal((false, 949, true, 960), (high.Enabled, high.SortingOrder, own.Enabled, own.SortingOrder));
        Assert.Equal((true, 970), (bubble.Enabled, bubble.SortingOrder));
        gone.Object.Destroy();
        Ui.BackUserCanvasesOrders();
        Assert.Equal((true, 1200, false, 3), (high.Enabled, high.SortingOrder, off.Enabled, off.SortingOrder));
    }

    private static Canvas AddCanvas(int order, bool isEnabled)
    {
        var canvas = new SceneObject("Canvas", transform: new RectTransform()).AddComponent<Canvas>();
        (canvas.SortingOrder, canvas.Enabled) = (order, isEnabled);
        return canvas;
    }
}
