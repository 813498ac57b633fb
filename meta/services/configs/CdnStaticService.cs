namespace Ambervale.Lodestar.Services;

/// <summary>The domain from which pictures and content come, as the start-up chose it.</summary>
public static class CdnStaticService
{
    public static string? CurrentCdnDomain { get; set; }

    public static void SetCurrentCdnDomain(string domain) => CurrentCdnDomain = domain;
}
