using Ambervale.Net.Auth.Command;
using Ambervale.Net.Manifest.Model;
using Newtonsoft.Json.Linq;

namespace Ambervale.Net.Manifest.Model
{
    /// <summary>What the server offers: one entity tag for the whole set, one for each file.</summary>
    public sealed class SettingsManifestModel
    {
        public string? Etag;
        public string? ContentUrl;
        public string? CdnUrl;
        public List<ManifestItem> Manifest = [];

        public sealed class ManifestItem
        {
            /// <summary>The file's name without its ending; layouts are "Locations_" and their scene.</summary>
            public string name = "";

            /// <summary>Follows the address of the host directly.</summary>
            public string key = "";

            /// <summary>Length of the text.</summary>
            public int size;
            public string? etag;
        }
    }
}

namespace Ambervale.Net.Manifest
{
    [AccessTokenRequired]
    public sealed class LoadSettingsManifestCommand(string consumer, string compression) : BaseCommandWithResponse
    {
        public SettingsManifestModel? SettingsManifest { get; private set; }

        public override string? Service => null;

        public override string Method => "get-settings-manifest";

        public override IReadOnlyDictionary<string, object?> RequestData { get; } =
            new Dictionary<string, object?> { ["consumer"] = consumer, ["compression"] = compression };

        public override void ApplyResponse(JContainer data) => SettingsManifest = data.ToObject<SettingsManifestModel>();
    }
}
