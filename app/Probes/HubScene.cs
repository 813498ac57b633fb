using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Logs;
using Quarry.Engine.Sound;

namespace Quarry.App.Probes;

/// <summary>The hub's 3D scene without its start-up: a chest, what comes out of it, and a card to turn.</summary>
public sealed class HubScene : Component
{
    private static readonly string[] s_cards = ["card__gate_seven", "card__conveyor", "card__ore_cart", "card__blast_siren", "card__heart_of_stone"];

    [Authored] private SceneObjectsViewHolder m_holder = null!;

    private readonly SceneObjectViewService m_scene = new();
    private readonly Model m_model = new(((ModelFile)new ModelFile().GetDefaultData()).setupData);
    private GachaViewModel m_gacha = null!;
    private BaseGachaChestView? m_chest;
    private List<ItemModel> m_cards = [];

    /// <param name="key">Kind of chest.</param>
    [AuthoredAction]
    public void Spawn(string key)
    {
        m_scene.DisableAllScenesObjects();
        m_gacha.changeGacha.Execute(key);
        m_chest = m_scene.EnableScreen<BaseGachaChestView>("crystal")!;
        m_chest.Spawn();
    }

    [AuthoredAction]
    public void OpenOne() => Open(1);

    [AuthoredAction]
    public void OpenTen() => Open(10);

    [AuthoredAction]
    public void Turn() => Scenes.Find<GachiesRewardView>()!.OpenCards().Forget(this);

    [AuthoredAction]
    public void Skip()
    {
        m_gacha.setSkipGachaCommand.Execute(true);
        Turn();
    }

    [AuthoredAction]
    public void Inspect()
    {
        m_scene.DisableAllChests();
        m_scene.DisableAllScenesObjects();
        var view = m_scene.EnableScreen<CollectableItemView>()!;
        view.Init(Card(4), m_scene.sceneCamera.Transform, showBack: false, showLevel: true);
        view.timelineHelper.Open();
    }

    [AuthoredAction]
    public void Sway() => Scenes.Find<CollectableItemView>()!.EnableRotationByAnimation();

    [AuthoredAction]
    public void TurnBack() => Scenes.Find<CollectableItemView>()!.RotateCardByUser(new System.Numerics.Vector2(3.4f, 0.1f));

    protected override void OnStart()
    {
        Screen.Orientation = ScreenOrientation.Portrait;
        LogService.AddLogger(new EngineConsoleLogger(), true);
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        ServiceLocator.InstantiateServiceLocator(() => Begin().Forget(this));
    }

    private async Task Begin()
    {
        var (configs, addressables) = (new ConfigService("", "", m_model), new AddressableService());
        var files = Directory.EnumerateFiles(Path.Combine(Application.ContentPath, "Hub", "Configs"));
        configs.FinishPreUpdating(new ManifestSettingsResponse
        {
            manifest = [.. files.Select(f => new Manifest { name = Path.GetFileNameWithoutExtension(f), json = File.ReadAllText(f) })],
        });
        var audio = new AudioService(new AudioViewModel(m_model), Object);
        var fetch = new FetchService()
            .AddFetchHelper(typeof(SceneObject), new FetchHelper<SceneObject>(configs, addressables))
            .AddFetchHelper(typeof(AudioClip), new AudioFetchHelper(configs, addressables, audio));
        // The missing arguments are for buying chests from the server, which this scene never does.
        m_gacha = new GachaViewModel(m_model, configs, null!, null!, null!, null!);
        ServiceLocator.instance!.Register<IConfigService>(configs).Register(m_gacha).Register(fetch).Register<IAudioService<AudioServiceItem>>(audio);
        m_scene.Init(Object, m_holder);
        new RenderPipelineSwitcher().SwitchPipeline(PipelineContext.META);
        m_holder.Object.SetActive(true);
        m_holder.SetMetaActiveObjectsVisibility(true);
        AudioSource.ListenerVolume = 1;
        await fetch.FetchResources(false);
    }

    /// <summary>One of each rarity, and of each level.</summary>
    private static ItemModel Card(int number) => new() { cId = s_cards[number], type = "card", level = number + 1 };

    private void Open(int count)
    {
        m_gacha.setSkipGachaCommand.Execute(false);
        m_cards = [.. Enumerable.Range(0, count).Select(i => Card(i % 5))];
        m_chest!.m_onStartCardSpawnAnimation.RemoveAll();
        m_chest.m_onStartCardSpawnAnimation.Add(() => m_scene.EnableScreen<GachiesRewardView>()!.Init(m_cards, m_scene.sceneCamera.Transform));
        m_chest.Open();
    }
}
