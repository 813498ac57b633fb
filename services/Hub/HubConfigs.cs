using System.Collections.Concurrent;

namespace Quarry.Services.Hub;

/// <summary>
/// The hub's data: "Configs" is offered to clients, "Economy" is known only here. Changed files count from the next start
/// of a client on.
/// </summary>
public sealed class HubConfigs(string? folder, TimeProvider clock, bool isShared)
{
    private const string Invitations = "referralSettings";

    private volatile Snapshot? m_current;

    /// <summary>Clients invite friends only where they have the settings for it.</summary>
    public IEnumerable<ConfigFile> Offered => Current.Offered.Values.Where(f => isShared || f.Name != Invitations);

    /// <summary>One tag for all config files that are offered to clients.</summary>
    public string? Etag => Current.Etag;

    private Snapshot Current => m_current is { } current && current.ReadAt <= Now && Now < current.EndsAt ? current : Refresh();

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Reads the files anew.</summary>
    public void Reload() => Refresh();

    /// <summary>Reads one of the configs that clients have, too.</summary>
    public T Get<T>(string name) => Parse<T>(Current, name, Current.Offered.GetValueOrDefault(name));

    /// <summary>Reads one of the configs that only the server has.</summary>
    public T GetEconomy<T>(string name) => Parse<T>(Current, name, Current.Economy.GetValueOrDefault(name));

    private static T Parse<T>(Snapshot snapshot, string name, ConfigFile? file) =>
        (T)snapshot.Parsed.GetOrAdd((name, typeof(T)), _ => HubJson.Read<T>(file?.Text ?? throw new Refusal($"There is no config {name}"))!);

    private Snapshot Refresh()
    {
        var offered = Read("Configs").ToDictionary(f => f.Name);
        var endsAt = long.MaxValue;
        if (offered.TryGetValue(Events.Config, out var events))
        {
            offered[Events.Config] = new ConfigFile(events.Name, Events.Schedule(events.Text, Now, out endsAt));
        }
        return m_current = new Snapshot(offered, Read("Economy").ToDictionary(f => f.Name), ConfigFile.GetTag(offered.Values), Now, endsAt);
    }

    private IEnumerable<ConfigFile> Read(string kind)
    {
        var path = Path.Combine(folder ?? "", kind);
        return folder != null && Directory.Exists(path)
            ? Directory.EnumerateFiles(path, "*.json").Order(StringComparer.Ordinal)
                .Select(f => ConfigFile.Create(Path.GetFileName(f), File.ReadAllText(f)))
            : [];
    }

    /// <param name="ReadAt">When the files were read. If the clock is set back before this moment, other events may be running.</param>
    /// <param name="EndsAt">When the next event begins, which clients must hear of.</param>
    private sealed record Snapshot(Dictionary<string, ConfigFile> Offered, Dictionary<string, ConfigFile> Economy,
        string? Etag, long ReadAt, long EndsAt)
    {
        public ConcurrentDictionary<(string, Type), object> Parsed { get; } = new();
    }
}
