using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>
/// The folder of one kept advertisement. Empty marker files in it say how far the advertisement has come. The folder's name is
/// the id that we gave the request for the advertisement.
/// </summary>
internal sealed class CreativeFolder(string path, bool isMraid)
{
    private const string Loaded = "loaded";
    private const string ContentLoaded = "content_loaded";
    private const string Displayed = "content_displayed";
    private const string Rewarded = "rewarded";
    private const string Banner = "banner";
    private const string ExpiredToken = "expired_token";

    public string Id => Path.GetFileName(path);

    public bool Exists => Directory.Exists(path);

    public bool IsLoaded => Has(Loaded);

    /// <summary>Pages only: somebody has the page open, ready to be shown.</summary>
    public bool IsContentLoaded => Has(ContentLoaded);

    public bool IsDisplayed => Has(Displayed);

    public AdType AdType => Has(Rewarded) ? AdType.REWARDED : isMraid && Has(Banner) ? AdType.BANNER : AdType.INTERSTITIAL;

    /// <summary>Also true when the date of expiry is missing or can't be read.</summary>
    public bool IsExpired
    {
        get
        {
            const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
            return !DateTime.TryParse(FileReader.ReadText(this[ExpiredToken]), CultureInfo.InvariantCulture, utc, out var end) || Time.UtcNow >= end;
        }
    }

    public string this[string file] => Path.Combine(path, file);

    public void Save(string file, object data, int seconds, bool isRewarded, bool isBanner)
    {
        FileControlService.WriteText(this[file], Json.Write(data));
        FileControlService.WriteText(this[ExpiredToken], Time.UtcNow.AddSeconds(seconds).ToString("G", CultureInfo.InvariantCulture));
        if (isRewarded) Mark(Rewarded);
        else if (isBanner) Mark(Banner);
    }

    public T? Read<T>(string file) where T : class => Json.ReadFile<T>(this[file]);

    public void MarkAsLoaded()
    {
        Mark(Loaded);
        if (isMraid) Mark(ContentLoaded);
    }

    public void MarkAsDisplayed() => FileControlService.Try(() => Mark(Displayed));

    /// <summary>Removes the mark that says the page is open.</summary>
    public void ForgetContent() => FileControlService.Try(() => File.Delete(this[ContentLoaded]));

    /// <summary>Deletes the folder. If another program holds a file in it, the next start deletes it.</summary>
    public void Delete()
    {
        if (Exists) FileControlService.Try(() => Directory.Delete(path, recursive: true));
    }

    private bool Has(string file) => File.Exists(this[file]);

    private void Mark(string mark) => FileControlService.WriteText(this[mark], mark);
}
