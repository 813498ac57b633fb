/*
 * Starts local services in a temporary folder, points their host names at them and logs a player
 * in, so that view models can send real commands. It also stands in for the error popup, analytics
 * and hub opening services, and keeps what it is told in ErrorPopups and Reports. Nothing moves by
 * itself: the waiting methods all end in Run, which turns the game loop until a condition holds.
 * Dispose has to be called, because the host mappings are static and the folder stays on disk.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Engine.Reactive;
using Quarry.Meta.Tests.Core;
using Quarry.Services;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

/// <summary>A player signed in at the real gateway, for view models to work with. It remembers what players and analytics were told.</summary>
public sealed class HubSession : IErrorHandlingService, IAnalyticsService, IMetaOpeningService, IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("hub").FullName;
    private readonly LocalServices m_services;

    public HubSession(string start = "veteran")
    {
        m_services = LocalServices.Start(new LocalServicesOptions { DataPath = m_folder, HubPath = HubFiles.Folder, HubStart = start, LogPort = 0 }).GetAwaiter().GetResult();
        // Requests to these host names now go to the local address. The map is shared by the whole
        // process, which is why Dispose takes the entries out again.
        foreach (var host in m_services.Hosts) HostMap.Set(host, m_services.Address);
        Model.gameId.Value = "quarry";
        Factory = new CommandFactory(Model);
        Queue = new MainCommandHandler(
            new LocalCommandsHandler(), Model, Model, new RestClient(Model, new NoConfigs()), new ScriptedServer(""), Factory, new NetworkMonitor(), new CommandLocker());
        var login = new LoginHelper(Model, Queue, Factory);
        // Each step is waited for in turn, as the player info belongs to the player who has just
        // logged in.
        WaitFor(login.Login());
        WaitFor(login.GetPlayerInfo());
    }

    public Model Model { get; } = Hub.CreateModel();

    /// <summary>Empty until <see cref="LoadConfigs"/>.</summary>
    public ConfigService Configs => field ??= new ConfigService("", "", Model);

    public ICommandFactory Factory { get; }

    public MainCommandHandler Queue { get; }

    public List<string> Reports { get; } = [];

    public List<BaseMetaCommand?> ErrorPopups { get; } = [];

    public ReadOnlyReactiveProperty<bool> isAnalyticsReady { get; } = new ReactiveProperty<bool>(true);

    /// <summary>
    /// Tests write here; the view models see the same property through the read-only isMetaOpened.
    /// </summary>
    public ReactiveProperty<bool> IsOpened { get; } = new(true);

    public ReadOnlyReactiveProperty<bool> isMetaOpened => IsOpened;

    public Command onMetaOpenedFirstTimeInSession { get; } = new();

    public int LastMailedCode
    {
        get
        {
            // Takes the file whose name sorts last as the latest mail. Without a match for the
            // pattern the group is empty and int.Parse throws.
            var mail = Directory.GetFiles(Path.Combine(m_folder, "outbox")).Max()!;
            return int.Parse(System.Text.RegularExpressions.Regex.Match(File.ReadAllText(mail), @"code is (\d+)").Groups[1].Value);
        }
    }

    /// <summary>Does something and waits for the first of the signals that may follow. Returns which, and what it says.</summary>
    public (int Signal, object? Value) Await(Action act, params Observable<object?>[] signals)
    {
        (int, object?)? first = null;
        // ToList forces the subscriptions to exist before act runs, so a signal raised during act
        // is not missed. Only the first value is kept, so a signal that repeats its current value
        // on subscribing would win before anything was done.
        var subscriptions = signals.Select((signal, i) => signal.Subscribe(value => first ??= (i, value))).ToList();
        act();
        Run(() => first != null);
        subscriptions.ForEach(s => s.Dispose());
        return first!.Value;
    }

    public void WaitFor(Task task)
    {
        Run(() => task.IsCompleted);
        // The task is complete by now, so this does not block; it rethrows the task's own
        // exception if it failed.
        task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// For operations that report their end through a callback. If the callback is never called,
    /// Run fails the test.
    /// </summary>
    public void WaitFor(Action<Action> start)
    {
        var isDone = false;
        start(() => isDone = true);
        Run(() => isDone);
    }

    /// <summary>
    /// Gives up after 30 real seconds. The condition is tested before the first frame, so one that
    /// already holds runs none, and once more at the end, so it must be repeatable and stay true.
    /// Each round is 0.02 seconds of game time and a short sleep that leaves the server time to
    /// answer.
    /// </summary>
    public void Run(Func<bool> until)
    {
        var end = DateTime.UtcNow.AddSeconds(30);
        while (!until() && DateTime.UtcNow < end)
        {
            GameLoop.RunFrame(0.02f);
            Thread.Sleep(2);
        }
        Assert.True(until());
    }

    public void SetFault(string switches) => m_services.SetFault("hub", Fault.Parse(switches));

    /// <summary>
    /// The file name becomes the config name: clickerLevels.json is delivered as "clickerLevels".
    /// </summary>
    public void LoadConfigs() => Configs.FinishUpdating(new ManifestSettingsResponse
    {
        manifest = [.. Directory.EnumerateFiles(Path.Combine(HubFiles.Folder, "Configs")).Select(f => new Manifest { name = Path.GetFileNameWithoutExtension(f), json = File.ReadAllText(f) })],
    });

    public void ShowErrorCommandPopup(BaseMetaCommand? command) => ErrorPopups.Add(command);

    public void ProfileChange(string _changeType, string _oldValue, string _newValue) => Reports.Add($"{_changeType}: {_oldValue} -> {_newValue}");

    public void ProfileLevelUp(int _newLevel) => Reports.Add($"level {_newLevel}");

    /// <summary>
    /// Tests compare this text word for word, as in "50% of level 0 claimed".
    /// </summary>
    public void ClickerProgress(int _level, int _point, string _action) => Reports.Add($"{_point}% of level {_level} {_action}");

    public void TutorialStatePassed(string _stateId, string _tutorId) => Reports.Add($"{_tutorId}: {_stateId}");

    public void MetaRegistrationEvent(string _email) => Reports.Add("registered " + _email);

    public void CollectionUpdated(string _collectionId) => Reports.Add("collection " + _collectionId);

    public void CardUpgraded(string _recipientId, string _donor1Cid, int? _donor1Level, string _donor2Cid, int? _donor2Level) => Reports.Add("upgraded " + _recipientId);

    public void ResourceAdded(List<RewardEntity> _rewards, string _sourceType, string _sourceId) => Reports.Add($"{_sourceType} {_sourceId}");

    public void Dispose()
    {
        foreach (var host in m_services.Hosts) HostMap.Remove(host);
        // The services use the folder as their data path, so they have to stop before it is
        // deleted.
        m_services.DisposeAsync().AsTask().Wait();
        Directory.Delete(m_folder, true);
    }
}
