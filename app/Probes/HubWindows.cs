using Ambervale;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Logs;
using static Ambervale.Lodestar.Services.ScreenService.Windows;

namespace Quarry.App.Probes;

/// <summary>Brings up windows of the hub without its start-up, in the order in which that does it.</summary>
public sealed class HubWindows : Component
{
    [Authored(Meaning = "Inactive until its windows are registered")] private ControllerComponentConnector m_main = null!;

    protected override void OnStart()
    {
        Screen.Orientation = ScreenOrientation.Portrait;
        LogService.AddLogger(new EngineConsoleLogger(), true);
        ServiceLocator.InstantiateServiceLocator(Open);
    }

    private void Open()
    {
        var main = new SimpleUIController(Controllers.MAIN_CONTROLLER, null);
        var menu = new StackUIController(Controllers.MENU_CONTROLLER, main);
        var service = new SimpleUIService(
            [main, menu, new StackUIController(Controllers.PROFILE_CONTROLLER, menu), new SimpleUIController(Controllers.POPUPS_CONTROLLER, main)]);
        ServiceLocator.instance!.Register<IUIService>(service);
        m_main.Register();
        m_main.Object.SetActive(true);
        service.Open(Controllers.MENU_CONTROLLER, HUB_SCREEN);
    }
}
