namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>Content that is loaded ahead: when the hub starts, and each time it opens.</summary>
public sealed class FetchConfig
{
    public List<string> initPreload = [];
    public List<string> enablePreload = [];
}

public sealed class AudioEventConfig
{
    public string eventName = "";
    public string soundSource = "";
    public float volume;
    public bool isLoop;
}

/// <summary>Hosts that deliver content.</summary>
public sealed class DomainLinks
{
    public List<string> domains = [];
}
