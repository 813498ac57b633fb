using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>How much of one thing the generator makes in a minute.</summary>
public sealed class GeneratorPerMinReward : Component
{
    private const string LOG_SENDER = nameof(GeneratorPerMinReward);

    [Authored] private string m_displayFormat = "F4";
    [Authored] private RewardType m_rewardType;
    [Authored(Meaning = "Where there are several of that type")] private string m_rewardId = "";
    [Authored] private Label m_rewardsPerMinute = null!;

    public void Init(int level)
    {
        var config = ServiceLocator.Get<IConfigService>().FindGeneratorLevel(level);
        var reward = config?.perMinRewards.Find(r => r.rewardType == m_rewardType && (m_rewardId.Length == 0 || r.@params.id == m_rewardId));
        if (config == null) LogService.LogWarning("Cant find config " + ConfigsNames.GENERATOR_REWARDS_UI, LOG_SENDER);
        else if (reward == null)
            LogService.LogWarning($"{ConfigsNames.GENERATOR_REWARDS_UI} dont contain per min reward with type {m_rewardType}", LOG_SENDER);
        Object.SetActive(reward != null);
        m_rewardsPerMinute.Text = reward?.@params.amount.ToString(m_displayFormat) ?? "0";
    }
}
