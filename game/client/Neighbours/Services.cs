namespace AV.Q4.Client;

public interface IAdsProvider
{
    void Init();

    /// <summary>True when it was watched to the end.</summary>
    Task<bool> ShowRewarded();
}

[StandIn]
public sealed class AdsProvider : IAdsProvider
{
    public void Init() { }

    public Task<bool> ShowRewarded() => Task.FromResult(true);
}

[StandIn]
public sealed class IntroVideoLauncher;
