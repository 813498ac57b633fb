/*
 * Fills a popup with the name, description, amount and picture of a level's reward. Init completes
 * when the picture's loading does, so whoever awaits it knows when the content is there. Derived
 * popups read the reward from Data, which is set in Init and dropped on disabling.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Shows what completing a level of a collection brings. It opens only with its picture.</summary>
public abstract class CollectionRewardPopup : BasePopupView, IAwaitedPopup<CollectionRewardData>
{
    [Authored] private AddressableIconView m_rewardPicture = null!;
    [Authored] private AVLocalisedRichText m_rewardName = null!;
    [Authored] private AVLocalisedRichText m_rewardDescription = null!;
    [Authored(Meaning = "How much of it")] private Label? m_amount;

    protected CollectionRewardData? Data { get; private set; }

    public virtual async Task Init(CollectionRewardData data)
    {
        BaseInit();
        Data = data;
        m_rewardName.SetKey(data.m_rewardPreview?.name);
        m_rewardDescription.SetKey(data.m_rewardPreview?.description);
        // An amount of 1 or less stays blank, while 2500 gives "× 2,500" in English number format.
        m_amount?.Text = FindAmount(data.m_rewardId) is > 1 and var amount ? $"× {amount:N0}" : "";
        await m_rewardPicture.InitAsync(data.m_rewardPreview?.iconAsset ?? "", ServiceLocator.Get<IFetchService>());
    }

    /// <summary>
    /// Takes the first entry of the reward's first position. A missing config, reward, position or
    /// amount yields 0, which the label leaves blank.
    /// </summary>
    private static decimal FindAmount(string rewardId) =>
        ServiceLocator.Get<IConfigService>().GetConfig<List<RewardConfig>>(ConfigsNames.GetRewardConfigNameByRewardId(rewardId))
            ?.Find(r => r.id == rewardId)?.positions.FirstOrDefault()?.FirstOrDefault()?.@params?.amount ?? 0;

    protected override void OnDisable()
    {
        base.OnDisable();
        Data = null;
    }
}
