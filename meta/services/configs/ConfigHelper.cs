using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Newtonsoft.Json;

namespace Ambervale.Lodestar.Services;

/// <summary>
/// Asks the gateway which configs there are and downloads those that changed, one after the other. The texts are kept
/// in the manifest of the player's model, so an update that broke off goes on where it was.
/// </summary>
public sealed class ConfigHelper(IConfigService configService, ICommandFactory commandFactory, IUpdatableConfigModel model) : IConfigHelper
{
    private static readonly string[] s_preInitConfigs = [ConfigsNames.ADDRESSABLE_CATALOG_LINKS, ConfigsNames.DOMAIN_LINKS];

    private readonly ConfigServers m_servers = new();
    private ConfigLoader m_loader = null!;
    private ManifestSettingsResponse? m_lastManifestResponse;

    public void SetCommandHandler(ICommandHandler commandHandler) => m_loader = new ConfigLoader(commandHandler);

    public ManifestSettingsResponse? GetManifestSettings() => m_lastManifestResponse;

    public Task UpdateManifest() => Run(LoadManifest(configService.consumer));

    public Task UpdateBundleManifest() => Run(LoadManifest(Consumers.CLIENT_BUNDLE));

    public Task UpdateAllConfigsWithBundle(ManifestSettingsResponse? bundleManifest) => Run(UpdateWithBundle(bundleManifest));

    public async Task UpdateAllConfigs(Action<float>? progressChangedAction = null)
    {
        try
        {
            await Run(UpdateAll(progressChangedAction));
            progressChangedAction?.Invoke(1);
        }
        catch (MetaErrorException)
        {
            progressChangedAction?.Invoke(0);
            throw;
        }
    }

    public Task UpdatePreInitConfigs() => Run(UpdatePreInit());

    private static async Task Run(Task update)
    {
        try
        {
            await update;
        }
        catch (Exception e)
        {
            LogService.LogError(e.Message, nameof(ConfigHelper));
            throw e as MetaErrorException ?? new MetaErrorException(AVMetaErrorType.CONFIGS_UPDATE_ERROR, e.Message);
        }
    }

    private async Task LoadManifest(string consumer)
    {
        var manifest = await m_loader.LoadManifest(commandFactory.CreateSettingManifestCommand(consumer, configService.compression));
        m_lastManifestResponse = manifest;
        m_servers.StartAnew();
        // A bundle's manifest names no single configs; what it lacks isn't gone.
        if (consumer != Consumers.CLIENT_BUNDLE) model.configManifest?.manifest?.RemoveAll(stored => Find(manifest, stored.name) == null);
    }

    private async Task UpdateAll(Action<float>? progressChangedAction)
    {
        var manifest = m_lastManifestResponse ?? throw Missing("manifest before update configs");
        configService.SetupForUpdate();
        try
        {
            configService.FinishUpdating(NeedsUpdate(HaveEntriesChanged(manifest))
                ? await Download(manifest, manifest.manifest ?? [], progressChangedAction)
                // The manifest is taken over also when it only lacks a config, or all further calls would be refused for the old etag.
                : TakeOver(manifest, model.configManifest!));
        }
        catch
        {
            configService.CancelUpdating();
            throw;
        }
    }

    private async Task UpdatePreInit()
    {
        var manifest = m_lastManifestResponse ?? throw Missing("manifest before update configs");
        if (!NeedsUpdate(model.configManifest?.etag != manifest.etag))
        {
            configService.FinishPreUpdating(null);
            return;
        }
        var entries = s_preInitConfigs.Select(name => Find(manifest, name)
            ?? throw new MetaErrorException(AVMetaErrorType.CONFIGS_UPDATE_ERROR, $"Cant find {name} config in new manifest settings"));
        configService.FinishPreUpdating(await Download(manifest, [.. entries], null));
    }

    /// <summary>Everything in one file, for a player who has no configs yet.</summary>
    private async Task UpdateWithBundle(ManifestSettingsResponse? bundleManifest)
    {
        if (bundleManifest?.manifest is not { Count: > 0 }) throw Missing("bundle manifest before update configs");
        var text = await LoadConfig(m_servers.Choose(bundleManifest), bundleManifest.manifest[0]);
        try
        {
            Unpack(text);
        }
        catch (Exception e)
        {
            // No failure of the update: what the bundle didn't bring is downloaded config by config.
            LogService.LogError(e.Message, nameof(ConfigHelper));
            m_servers.ReportError();
        }
    }

    private void Unpack(string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        var bundle = JsonStaticProxy.Parse(text) ?? throw new InvalidDataException("The config bundle holds no configs");
        foreach (var (name, config) in bundle)
        {
            if (Find(m_lastManifestResponse!, name) is { } entry) entry.json = config?["content"]?.ToString(Formatting.None);
        }
        configService.FinishUpdating(m_lastManifestResponse);
    }

    private bool NeedsUpdate(bool hasEtagChanged)
    {
        var isEmpty = model.configManifest?.manifest?.TrueForAll(entry => !string.IsNullOrEmpty(entry.json)) != true;
        Log(isEmpty ? "Has empty configs. Start update configs."
            : hasEtagChanged ? "Manifest etag changed. Start update configs."
            : "Manifest etag dont changed. Not need update configs.");
        return isEmpty || hasEtagChanged;
    }

    /// <summary>The manifest's own etag says nothing here: the start-up has taken it over with its first few configs.</summary>
    private bool HaveEntriesChanged(ManifestSettingsResponse manifest)
    {
        var stored = (model.configManifest?.manifest ?? []).ConvertAll(entry => entry.etag);
        var current = (manifest.manifest ?? []).ConvertAll(entry => entry.etag);
        return stored.Count != current.Count || stored.Except(current).Any();
    }

    /// <summary>Returns the manifest in which everything is kept.</summary>
    private async Task<ManifestSettingsResponse> Download(ManifestSettingsResponse manifest, List<Manifest> entries,
        Action<float>? progressChangedAction)
    {
        var server = m_servers.Choose(manifest);
        var stored = model.configManifest ?? manifest;
        stored.manifest ??= [];
        for (var i = 0; i < entries.Count; i++)
        {
            progressChangedAction?.Invoke((float)i / entries.Count);
            await Update(stored, entries[i], server);
        }
        return TakeOver(manifest, stored);
    }

    private static ManifestSettingsResponse TakeOver(ManifestSettingsResponse manifest, ManifestSettingsResponse stored)
    {
        stored.etag = manifest.etag;
        stored.cdnUrl = manifest.cdnUrl;
        stored.contentUrl = manifest.contentUrl;
        stored.cdnUrls = manifest.cdnUrls;
        stored.contentUrls = manifest.contentUrls;
        return stored;
    }

    private async Task Update(ManifestSettingsResponse stored, Manifest entry, string server)
    {
        var known = Find(stored, entry.name);
        if (known == null) stored.manifest!.Add(known = entry);
        var isEmpty = string.IsNullOrEmpty(known.json);
        var hasChanged = known.etag != entry.etag;
        if (hasChanged) Log($"Config {entry.name} etag changed. Start update configs.");
        if (isEmpty) Log($"Config {entry.name} empty. Start update config.");
        if (!isEmpty && !hasChanged)
        {
            Log($"Config {entry.name} not need to be updated. Go to next.");
            return;
        }
        known.json = await LoadConfig(server, entry);
        known.etag = entry.etag;
        known.key = entry.key;
        known.size = entry.size;
    }

    private async Task<string?> LoadConfig(string server, Manifest entry)
    {
        try
        {
            return await m_loader.LoadConfig($"{server}/{entry.key.TrimStart('/')}", entry.name);
        }
        catch
        {
            m_servers.ReportError();
            throw;
        }
    }

    private static Manifest? Find(ManifestSettingsResponse manifest, string name) => manifest.manifest?.Find(entry => entry.name == name);

    private static MetaErrorException Missing(string what) => new(AVMetaErrorType.CONFIGS_UPDATE_ERROR, "You need load " + what);

    private static void Log(string message) => LogService.LogMessage(message, nameof(ConfigHelper));
}
