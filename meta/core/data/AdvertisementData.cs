/*
 * Carries the outcome of an advertisement in two stages, showing and claiming, with one class for
 * success and one for failure in each. All four have m_metaAdId, by which a result can be matched
 * to its advertisement.
 */
namespace Ambervale.Lodestar.DataModel;

using Ambervale.AdNetworkSDK;

/// <summary>An advertisement ended.</summary>
public sealed class AdSuccessShowedData
{
    public string m_metaAdId = "";
    public ShowCompletionState m_showCompletionState;
    public string? m_platformId;
    public string? m_validationId;
}

public sealed class AdErrorShowedData
{
    public string m_metaAdId = "";
    public string? m_errorMessage;
}

/// <summary>The server paid for one.</summary>
public sealed class AdClaimedSuccessData
{
    public string m_metaAdId = "";
    public List<RewardEntity> m_rewards = [];
}

public sealed class AdClaimedErrorData
{
    public string m_metaAdId = "";
    public string? m_errorMessage;
    public bool m_isConnectionError;
}
