namespace AV.Q4.Client;

/// <summary>Advertisements that pay the player.</summary>
public interface IAdsProvider
{
    /// <summary>Tells for each one shown whether the player has earned something, while the game still stands still.</summary>
    event Action<bool>? RewardedComplete;

    bool rewardedLoaded { get; }

    bool isInitialized { get; }

    void Init();

    /// <summary>True when it was watched to the end.</summary>
    Task<bool> ShowRewarded();
}
