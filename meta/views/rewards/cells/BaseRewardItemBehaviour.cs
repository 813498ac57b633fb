/*
 * Runs the drawing of a reward in two halves, SetupFrame and SetupImage, which subclasses fill in
 * for their kind. Init reports success only if both succeed, and RewardItem draws the unknown
 * reward otherwise. Subclasses with a rarity call ShowRarity, which colours the frame, the
 * background and the glow.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

/// <summary>Draws one kind of reward on its own part of the cell: a frame in the colour of its rarity, and its picture.</summary>
public abstract class BaseRewardItemBehaviour : Component
{
    private const string COMMON = "common";

    [Authored(Meaning = "In the colour of the rarity")] private Image? m_frameImage;
    [Authored(Meaning = "Behind the picture, in the darker colour of the rarity")] private Image? m_backgroundImage;
    [Authored(Meaning = "Round items that were minted")] private Image? m_nftGlow;

    protected static IConfigService configService => ServiceLocator.Get<IConfigService>();

    protected static IFetchService fetchService => ServiceLocator.Get<IFetchService>();

    /// <returns>Whether all of it could be drawn.</returns>
    public async Task<bool> Init(RewardEntity reward)
    {
        // A cell is used again for other rewards, so the frame and glow of the last one must go
        // first.
        m_frameImage?.Object.SetActive(false);
        m_nftGlow?.Object.SetActive(false);
        var isFramed = SetupFrame(reward);
        // Runs even if the frame failed; the two results are joined only afterwards.
        var isPictured = await SetupImage(reward);
        return isFramed && isPictured;
    }

    /// <summary>Without a rarity there is no frame.</summary>
    protected virtual bool SetupFrame(RewardEntity reward) => true;

    protected abstract Task<bool> SetupImage(RewardEntity reward);

    protected bool ShowRarity(RewardEntity reward, string rarity)
    {
        if (configService.FindRarity(rarity) is not { } config) return Fail("Cannot find rarity config for rarity " + rarity);
        var frameColor = config.frameUiColor!.GetColor();
        m_frameImage?.Color = frameColor;
        m_frameImage?.Object.SetActive(true);
        m_backgroundImage?.Color = config.backgroundUiColor!.GetColor();
        if (reward.itemModel?.nft == null || m_nftGlow == null) return true;
        // The glow follows the rarity in the reward's own params, which can differ from the one
        // passed in, as cards pass their config's. If no colour is found, it takes the frame's.
        m_nftGlow.Color = configService.FindRarity(GetRarity(reward))?.frameUiColor?.GetColor() ?? frameColor;
        m_nftGlow.Object.SetActive(true);
        return true;
    }

    protected static string GetRarity(RewardEntity reward) => reward.@params?.rarity ?? COMMON;

    /// <summary>
    /// Returns false so that a caller can log and give up in one expression.
    /// </summary>
    protected static bool Fail(string error)
    {
        LogService.LogError(error, nameof(BaseRewardItemBehaviour));
        return false;
    }
}
