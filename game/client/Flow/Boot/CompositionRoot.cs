/*
 * Tells the container which class stands behind each interface and how long it lives. GameMain
 * calls Register while it sets up the container and has itself built up right afterwards, so its
 * own dependencies, the window manager and the resource initializer, must be registered by then.
 * Register goes through the private methods and the other modules' Register methods in turn.
 * GameMain adds the server API, the game state and the player's identity only after connecting, so
 * whatever depends on them must be resolved later than that.
 */
using AV.Q4.Client.AVMeta;
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.Combat.Weapon;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Settings;
using AV.Q4.Client.Signals;
using AV.Q4.Client.Traveling;
using AV.Q4.Logs.Net;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Every service of the client, one method for each field of work. Nothing is made before somebody asks for it.</summary>
public static class CompositionRoot
{
    private const int TIME_SYNC_INTERVAL = 600_000;

    public static void Register(KeelContainer container)
    {
        RegisterToolkit(container);
        RegisterFlow(container);
        PlayerServices.Register(container);
        CombatServices.Register(container);
        InteractionServices.Register(container);
        AbilityServices.Register(container);
        RegisterCombat(container);
        HordeServices.Register(container);
        AIServices.Register(container);
        WorldServices.Register(container);
        RegisterInterface(container);
        RegisterServices(container);
    }

    private static void RegisterToolkit(KeelContainer container)
    {
        container.RegisterSceneObject<IWindowManager, WindowManager>(LifeTime.Global);
        // Objects given to RegisterInstance are constructed right here, during registration,
        // unlike those the container makes on request. Their constructors therefore can't count on
        // other services.
        container.RegisterInstance<ITimeProvider, NtpTimeProvider>(new NtpTimeProvider(TIME_SYNC_INTERVAL));
        container.RegisterInstance<IGameTimeScaleProvider, GameTimeScaleProvider>(new GameTimeScaleProvider());
        container.RegisterInstance<IConfigProvider, ConfigProvider>(
            new ConfigProvider([new PersistentDataSource("Configs"), new ResourceSource("Configs")]));
        container.RegisterSingleton<JsonObjectReader>();
        // The writer belongs to an object in the scene, so the container gets a way to find it
        // instead of a type to construct. An EngineLogInitializer must be in the scene when this
        // runs, since the result of Find is used without a check.
        container.RegisterSingleton(() => Scenes.Find<EngineLogInitializer>()!.storageLogWriter, LifeTime.External);
        container.RegisterSceneObject<ILogSender, SocketSender>(LifeTime.Global);
        container.RegisterSingleton<IPlayerIdProvider, PlayerIdProvider>();
    }

    private static void RegisterFlow(KeelContainer container)
    {
        // One bus is registered under both interfaces, so a signal sent through ISignalSender
        // reaches the same object that users of ISignalBus hold. Two separate objects would cut
        // senders off from listeners.
        var signalBus = new SignalBus();
        container.RegisterInstance<ISignalBus, SignalBus>(signalBus);
        container.RegisterInstance<ISignalSender, SignalBus>(signalBus);
        // It has to be a single object, because it remembers the selected host and the catalog
        // between tries. When GameMain repeats a failed start, the earlier catalog can be removed
        // only by the object that added it.
        container.RegisterSingleton<IRemoteResourceInitializer, RemoteResourceInitializer>();
        container.RegisterSingleton<IResourceManager, ResourceManager>();
        container.RegisterSingleton<SceneLoader>();
        container.RegisterSingleton<SpriteLoader>();
        container.RegisterSingleton<ITravelMediator, TravelMediator>();
        container.RegisterSingleton<IRestartLevelMediator, RestartLevelMediator>();
        container.RegisterSingleton<IPlayerStartPositionsProvider, PlayerStartPositionsProvider>();
        container.RegisterSingleton<LocationInitializer>();
        container.RegisterSingleton<ILocationFpsStorage, LocationFpsStorage>();
        container.RegisterSingleton<ILocationContextController, LocationContextController>();
        container.RegisterSceneObject<ILocationStopwatchController, LocationStopwatchController>(LifeTime.Global);
        // Several classes share ILocationContext, so each is registered under the name of its enum
        // member, such as "HOME". Whoever resolves one has to ask with exactly that text; nameof
        // keeps the key in step when a member is renamed.
        container.RegisterType<ILocationContext, HomeLocationContext>(nameof(LocationContextType.HOME), LifeTime.Scene);
        container.RegisterType<ILocationContext, GameplayLocationContext>(nameof(LocationContextType.COMBAT), LifeTime.Scene);
        container.RegisterType<ILocationContext, TutorialHomeLocationContext>(nameof(LocationContextType.TUTORIAL_HOME), LifeTime.Scene);
        container.RegisterType<ILocationContext, TutorialGameplayLocationContext>(nameof(LocationContextType.TUTORIAL_COMBAT), LifeTime.Scene);

        container.RegisterSingleton<IGameplayStateMachine, GameplayStateMachine>();
        // States are told apart by enum name in the same way, but take the default lifetime. A new
        // member of GameplayStateType needs an entry of its own before it can be resolved by name.
        container.RegisterType<IGameplayState, DefaultGameplayState>(nameof(GameplayStateType.DEFAULT));
        container.RegisterType<IGameplayState, CutsceneGameplayState>(nameof(GameplayStateType.CUTSCENE));
        container.RegisterType<IGameplayState, ExploringGameplayState>(nameof(GameplayStateType.EXPLORING));
        container.RegisterType<IGameplayState, DeadGameplayState>(nameof(GameplayStateType.DEAD));
        container.RegisterType<IGameplayState, EmptyGameplayState>(nameof(GameplayStateType.EMPTY));
        container.RegisterType<IGameplayState, AVMetaState>(nameof(GameplayStateType.AV_META));
        container.RegisterType<IGameplayState, MountedWeaponGameplayState>(nameof(GameplayStateType.MOUNTED_WEAPON));
    }

    private static void RegisterCombat(KeelContainer container)
    {
        // The pool is bound to the scene, while the weapon provider below takes the default
        // lifetime.
        container.RegisterSingleton<IProjectilePool, ProjectilePool>(LifeTime.Scene);
        container.RegisterSingleton<IStaticWeaponProvider, StaticWeaponProvider>();
    }

    private static void RegisterInterface(KeelContainer container)
    {
        WindowServices.Register(container);
        container.RegisterSingleton<IFadeController, FadeController>();
        container.RegisterSingleton<ITutorialStateProvider, TutorialStateProvider>();
        container.RegisterSingleton<ITutorialController, TutorialController>();
        container.RegisterSingleton<ITargetHighlighterMediator, TargetHighlighterMediator>();
        container.RegisterSceneObject<IHighlightColorProvider, HighlightColorProvider>(LifeTime.Global);
        container.RegisterSingleton<ISpeechBubbleTracker, SpeechBubbleTracker>();
        container.RegisterSingleton<ISpeechBubblePresenter, SpeechBubblePresenter>();
        // Registration alone doesn't start it. It listens from its creation on, so GameMain
        // resolves it before travelling to the first place.
        container.RegisterSingleton<IntroVideoLauncher>();
    }

    private static void RegisterServices(KeelContainer container)
    {
        // GameMain resolves this in several spots, to sign in, to fall back on a copy of the save
        // and to begin anew. They must all get the same object, or a new beginning would not reach
        // the next sign-in.
        container.RegisterSingleton<AVAuth>();
        container.RegisterSingleton<AVMetaModule>();
        container.RegisterSingleton<SettingsController>();
        container.RegisterSingleton<ISessionProvider, SessionProvider>();
        container.RegisterSingleton<IGameMath, GameMath>();
        container.RegisterSingleton<IAudioSystem, AudioSystem>();
        container.RegisterSceneObject<ILocationAudioPlayer, LocationAudioPlayer>(LifeTime.Global);
        container.RegisterSceneObject<ISoundEventsProvider, SoundEventsProvider>(LifeTime.Global);
        container.RegisterSceneObject<ShaderWarmupManager>(LifeTime.Global);
        // GameMain resolves the adapter first of all, before the servers are contacted. The
        // mediator is initialized later, while the core scene loads, and is awaited before ads,
        // the meta module and the login event are started.
        container.RegisterSingleton<IAnalyticsAdapter, AttributionAnalyticsAdapter>();
        container.RegisterSingleton<IAnalyticsMediator, AnalyticsMediator>();
        container.RegisterSingleton<IAdsProvider, AdsProvider>();
        container.RegisterSingleton<IAnalyticEventSender, AnalyticEventSender>();
    }
}
