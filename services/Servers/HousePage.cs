namespace Quarry.Services.Servers;

internal enum PageKind
{
    Interstitial,
    Rewarded,
    Banner,
}

/// <summary>An advertisement that is a web page, written by hand. One file speaks all its languages and fits every screen.</summary>
internal sealed record HousePage(string Name, string Language, string Title, PageKind Kind, string Thanks) : HouseAd(Name, Language, Title, Thanks)
{
    protected override int Width => Kind == PageKind.Banner ? 320 : 0;

    protected override int Height => Kind == PageKind.Banner ? 50 : 0;

    protected override string Markup => Read().Replace("{{language}}", Language).Replace("{{shop}}", ShopAddress);

    public override bool Fits(AdPlace place, string mediaPath) => place.TakesPages && place.Kind == Kind;

    private string Read()
    {
        var file = Language == "en" ? Name : Name[..^Language.Length];
        using var stream = typeof(HousePage).Assembly.GetManifestResourceStream($"Pages/{file}.html")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
