using Ambervale;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Logs;

namespace Quarry.Meta.Tests.Screens;

/// <summary>A small hub: a menu with two screens, one of them with a profile inside of its own holder, and popups.</summary>
public sealed class WindowTree : IDisposable, ILogger
{
    private const string Scene = """
        <scene name="Hub">
          <object name="Main">
            <ControllerComponentConnector controllerKey="MAIN_CONTROLLER" windows="#menu; #popups; #help"/>
            <object name="Menu" id="menu">
              <SimpleUIWindow windowKey="MENU_HOLDER" controllerKey="MAIN_CONTROLLER"/>
              <ControllerComponentConnector controllerKey="MENU_CONTROLLER" windowToClearStack="GAMES_SCREEN" windows="#clicker; #hub; #games; #profile"/>
              <object name="Clicker" id="clicker">
                <SimpleUIWindow windowKey="CLICKER_SCREEN" controllerKey="MENU_CONTROLLER" needClosePreviousWindow="yes"/>
              </object>
              <object name="Hub" id="hub">
                <SimpleUIWindow windowKey="HUB_SCREEN" controllerKey="MENU_CONTROLLER" needClosePreviousWindow="yes"/>
              </object>
              <object name="Games" id="games">
                <SimpleUIWindow windowKey="GAMES_SCREEN" controllerKey="MENU_CONTROLLER"/>
              </object>
              <object name="Profile" id="profile">
                <SimpleUIWindow windowKey="PROFILE_HOLDER" controllerKey="MENU_CONTROLLER" needClosePreviousWindow="yes"/>
                <ControllerComponentConnector controllerKey="PROFILE_CONTROLLER" windows="#profileScreen; #settings"/>
                <object name="ProfileScreen" id="profileScreen">
                  <SimpleUIWindow windowKey="PROFILE_SCREEN" controllerKey="PROFILE_CONTROLLER" needClosePreviousWindow="yes"/>
                </object>
                <object name="Settings" id="settings">
                  <SimpleUIWindow windowKey="SETTINGS_SCREEN" controllerKey="PROFILE_CONTROLLER" needClosePreviousWindow="yes"/>
                </object>
              </object>
            </object>
            <object name="Popups" id="popups">
              <SimpleUIWindow windowKey="POPUP_HOLDER" controllerKey="MAIN_CONTROLLER"/>
              <ControllerComponentConnector controllerKey="POPUPS_CONTROLLER" windows="#error; #reward"/>
              <object name="Error" id="error"><SimpleUIWindow windowKey="ERROR_POPUP" controllerKey="POPUPS_CONTROLLER"/></object>
              <object name="Reward" id="reward"><SimpleUIWindow windowKey="REWARD_POPUP" controllerKey="POPUPS_CONTROLLER"/></object>
            </object>
            <object name="Help" id="help">
              <SimpleUIWindow windowKey="HELP_HOLDER" controllerKey="MAIN_CONTROLLER"/>
              <ControllerComponentConnector controllerKey="HELP_CONTROLLER" windows="#dialog; #blocking"/>
              <object name="Dialog" id="dialog"><SimpleUIWindow windowKey="SIMPLE_EXAMPLE_POPUP" controllerKey="HELP_CONTROLLER"/></object>
              <object name="Blocking" id="blocking"><SimpleUIWindow windowKey="BLOCKING_SCREEN" controllerKey="HELP_CONTROLLER"/></object>
            </object>
          </object>
          <object name="Manager"><MetaManager/></object>
        </scene>
        """;

    public WindowTree()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(SimpleUIService).Assembly);
        LogService.RemoveAllLoggers();
        LogService.AddLogger(this, true);
        ServiceLocator.Reset();
        ServiceLocator.InstantiateServiceLocator(() => { });
        GameLoop.RunFrame(0.02f);

        var main = new SimpleUIController(Controllers.MAIN_CONTROLLER, null);
        var menu = new StackUIController(Controllers.MENU_CONTROLLER, main);
        Service = new SimpleUIService(
            [
                main, menu, new StackUIController(Controllers.PROFILE_CONTROLLER, menu),
                new SimpleUIController(Controllers.POPUPS_CONTROLLER, main), new SimpleUIController(Controllers.HELP_CONTROLLER, main),
            ]);
        ServiceLocator.instance!.Register<IUIService>(Service);

        var scene = new SceneReader("Hub") { Report = e => throw e }.ReadScene(Scene);
        // Windows are registered before anything wakes, as the start-up does it.
        scene.Roots[0].GetComponent<ControllerComponentConnector>()!.Register();
        Scenes.Replace(scene.Name, scene.Roots);
        GameLoop.RunFrame(0.02f);
    }

    public SimpleUIService Service { get; }

    public List<string> Warnings { get; } = [];

    /// <summary>What can be seen, by its objects' names.</summary>
    public string Shown => string.Join(' ', Scenes.FindAll<BaseWindow>().Where(w => w.IsActiveAndEnabled).Select(w => w.Name));

    public IWindow Window(Controllers controller, Ambervale.Lodestar.Services.ScreenService.Windows key) => Service.GetController(controller)!.GetWindow(key)!;

    public void Log(string message) { }

    public void LogWarning(string warning) => Warnings.Add(warning.Split('\n')[1]);

    public void LogErrors(string error) => Warnings.Add(error.Split('\n')[1]);

    public void Dispose() => LogService.RemoveAllLoggers();
}
