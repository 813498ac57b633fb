/*
 * Loads the hub's interface prefab and hangs a copy of it under a new container below the service
 * locator. Work registers the window and scene services, has ReadWindows load the parts one per
 * frame, and then loads and clones the template that holds them. The linker on the clone leads to
 * the scene holder and the main UI controller, and stays in the shared data for
 * HEnableSceneObjects to wake and then destroy. A missing piece ends the step with an exception.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>The hub's windows and its 3D scene, asleep until there is something to show in them.</summary>
public sealed class HCreateUI(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "CREATE_UI";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override async Task Work(InitialisationData data)
    {
        var sceneService = new SceneObjectViewService();
        ServiceLocator.instance!.Register<IUIService>(new SimpleUIService(GetControllers())).Register<ISceneObjectViewService>(sceneService);
        data.m_sceneObjectsContainer = CreateSceneServices();

        var windows = await ReadWindows();
        var template = await AddressablePrefabsLoader.LoadPrefab(AddressableData.META_SCENE_OBJECTS_LINKER, data.m_fetchService)
            ?? throw new InvalidOperationException("Cant find MetaSceneObjectLinker prefab in addressable");
        // The parts are given back only after the template is loaded. Released sooner, they could
        // be unloaded and read again all at once, which is the stall ReadWindows avoids.
        windows.ForEach(Assets.Release);
        await Wait.Frame();
        var linker = template.Clone(data.m_sceneObjectsContainer.Transform).GetComponent<MetaSceneObjectLinker>()
            ?? throw new InvalidOperationException("Cant find MetaSceneObjectLinker component");
        data.m_metaSceneLinker = linker;
        // Init returns null on success and otherwise an error text, which becomes the exception's
        // message.
        if (sceneService.Init(data.m_sceneObjectsContainer, linker.sceneObjectsViewHolder) is { } error) throw new InvalidOperationException(error);

        var mainController = linker.mainUiController ?? throw new InvalidOperationException("Cant find mainUiController in MetaSceneObjectLinker");
        // Moved under the container, so that the controller does not hang on the linker, which
        // HEnableSceneObjects destroys.
        mainController.Transform.SetParent(data.m_sceneObjectsContainer.Transform);
        mainController.Register();
    }

    /// <summary>
    /// The template of the whole hub holds all of these, and the game would stand still while they are read at once. Those
    /// that hold others come last, and find them read. Whoever calls this gives them back.
    /// </summary>
    private static async Task<List<SceneObject?>> ReadWindows()
    {
        var read = new List<SceneObject?>();
        string[] folders = ["Hub/Ui/Windows/", "Hub/Ui/Holders/", "Hub/Scene/Avatar/Avatar"];
        // These are prefixes rather than strict folders: the last one matches each address that
        // begins with it, whatever follows "Avatar".
        var addresses = Assets.Catalogs.SelectMany(c => c.Assets).Select(a => a.Address)
            .Where(a => folders.Any(f => a.StartsWith(f, StringComparison.Ordinal)));
        // Descending ordinal order puts "Hub/Ui/Windows/" before "Hub/Ui/Holders/" and both before
        // "Hub/Scene/Avatar/Avatar"; the scene is appended last. An address found in two catalogs
        // is read once, and ToList fixes the list before the first wait.
        foreach (var address in addresses.Distinct().OrderDescending(StringComparer.Ordinal).Append("Hub/Scene/Scene").ToList())
        {
            read.Add(await Assets.LoadAsync<SceneObject>(address));
            await Wait.Frame();
        }
        return read;
    }

    internal static List<IUIController> GetControllers()
    {
        // Main and menu are made first because the others take them as parents. The parent passed
        // here and the entry in the list must be the same instance.
        var main = new SimpleUIController(Controllers.MAIN_CONTROLLER, null);
        var menu = new StackUIController(Controllers.MENU_CONTROLLER, main);
        return
        [
            main,
            new SimpleUIController(Controllers.POPUPS_CONTROLLER, main),
            new SimpleUIController(Controllers.SCREENS_CONTROLLER, main),
            menu,
            new StackUIController(Controllers.PROFILE_CONTROLLER, menu),
            new SimpleUIController(Controllers.EVENTS_CONTROLLER, main),
            new StackUIController(Controllers.QUESTS_CONTROLLER, menu),
            new StackUIController(Controllers.ACCOUNT_CONTROLLER, menu),
            new SimpleUIController(Controllers.HELP_CONTROLLER, main),
            new StackUIController(Controllers.COLLECTION_CONTROLLER, menu),
            new StackUIController(Controllers.AVATAR_CONTROLLER, menu),
            new StackUIController(Controllers.MERGE_CONTROLLER, menu),
            new StackUIController(Controllers.GACHA_CONTROLLER, menu),
        ];
    }

    private static SceneObject CreateSceneServices() => new(nameof(SceneObjectViewService), ServiceLocator.instance!.Transform);
}
