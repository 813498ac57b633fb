namespace Quarry.Services.Hub;

/// <summary>Tells clients which config files there are, and all of them in one for the very first start.</summary>
internal static class HubManifest
{
    public const string BundleKey = "bundle.json";

    public static object Create(HubConfigs configs, string? consumer)
    {
        IEnumerable<ConfigFile> files = consumer == "clientBundle" ? [CreateBundle(configs)] : configs.Offered;
        return new
        {
            manifest = files.Select(f => new { f.Name, f.Key, f.Size, f.Etag }),
            etag = configs.Etag,
            cdnUrl = Url(HubFileServer.MainHost),
            cdnUrls = new[] { Url(HubFileServer.MainHost), Url(HubFileServer.SpareHost) },
            contentUrl = Url(HubFileServer.MainHost),
            contentUrls = Array.Empty<string>(),
        };

        static string Url(string host) => $"https://{host}/";
    }

    public static ConfigFile CreateBundle(HubConfigs configs) =>
        new(Path.GetFileNameWithoutExtension(BundleKey), "{"
            + string.Join(',', configs.Offered.Select(f => $"\"{f.Name}\":{{\"content\":{f.Text}}}")) + "}");
}
