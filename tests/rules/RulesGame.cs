using AV.Q4.Server;
using AV.Q4.Server.Serialization;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using KeelDI;
using Quarry.Engine;
using Quarry.Shared.Tests.Configs;

namespace Quarry.Rules.Tests;

/// <summary>
/// The real rules with the real data. The save is kept in memory, the test sets the clock, and random numbers repeat.
/// </summary>
internal sealed class RulesGame : IDisposable
{
    private static readonly KeelContainer s_client = GameFiles.Load().RegisterSingleton<ICloudSave, MemorySave>();

    private KeelContainer m_container = null!;

    public RulesGame(int seed = 1)
    {
        // Loading the data, on first use, sets the clock back.
        Save.Text = "";
        GameLoop.Reset();
        Time.DriveUtc(new DateTime(2026, 1, 30, 12, 0, 0, DateTimeKind.Utc));
        Luck = new Random(seed);
        Start();
    }

    public IServerApi Api { get; set; } = null!;

    public GameState State => (GameState)Api.gameState;

    public GameStateSerializer Serializer => m_container.Resolve<GameStateSerializer>();

    public MemorySave Save => (MemorySave)s_client.Resolve<ICloudSave>();

    public IGameSettings Settings => s_client.Resolve<IGameSettings>();

    public Random Luck { get; }

    public static IConfigStorage<T> Configs<T>() where T : class, IConfig => s_client.Resolve<IConfigStorage<T>>();

    public static ItemConfig Item(string id) => Configs<ItemConfig>().GetConfig(id)!;

    /// <summary>Ends the program and starts it again from what was saved.</summary>
    public void Restart()
    {
        m_container.Dispose();
        Start();
    }

    public void Pass(TimeSpan time) => Time.ShiftUtc(time);

    /// <summary>Runs frames until the task is over.</summary>
    public void Run(Func<Task> work)
    {
        // The test runner's own context would wait for every task that the test leaves open.
        MainThread.Adopt();
        var task = work();
        var end = DateTime.UtcNow.AddSeconds(10);
        while (!task.IsCompleted && DateTime.UtcNow < end) GameLoop.RunFrame(0.02f);
        Assert.True(task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public void Dispose() => m_container.Dispose();

    private void Start()
    {
        m_container = new KeelContainer().RegisterRules(s_client).RegisterInstance<ICloudSave>(Save).RegisterInstance<IRandomGenerator>(new Chance(Luck));
        Api = m_container.Resolve<IServerApi>();
    }

    private sealed class Chance(Random random) : IRandomGenerator
    {
        public float GetRandom01() => random.NextSingle();

        public float GetRandom(float min, float max) => min + (max - min) * GetRandom01();

        public int GetRandom(int min, int max) => (int)(min + GetRandom01() * (max - min));
    }
}

internal sealed class MemorySave : ICloudSave
{
    public string Text { get; set; } = "";

    public int Writes { get; private set; }

    /// <summary>While true, uploads never end, as without a connection.</summary>
    public bool IsAway { get; set; }

    public bool isInitialised { get; set; } = true;

    public bool TryGetData(string key, out string json) => (json = Text).Length > 0;

    public Task UploadData(string key, string json)
    {
        Text = json;
        Writes++;
        return IsAway ? new TaskCompletionSource().Task : Task.CompletedTask;
    }

    /// <summary>The copy of the save that the game keeps.</summary>
    public string? Copy { get; set; }

    public void KeepCopy(string key, string json)
    {
        if (key == ServerApi.KEY) Copy = json;
    }

    public string? FindCopy(string key) => Copy;
}
