using Ambervale.Lodestar.Patterns;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Names the hub's main screen: where it opens, and where every way back ends.</summary>
public sealed class MetaManager : Singleton<MetaManager>
{
    [Authored] private Controllers m_mainScreenController = Controllers.MENU_CONTROLLER;
    [Authored] private Windows m_mainScreenWindow = Windows.CLICKER_SCREEN;

    public Controllers MainScreenController => m_mainScreenController;

    public Windows MainScreenWindow => m_mainScreenWindow;
}
