/*
 * Presents the result of a merge each time the screen is enabled, taking the card from
 * MergeViewModel, and leads back to the merge screen on OK.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>The card that has just become better.</summary>
public sealed class MergeRewardScreen : Component
{
    [Authored] private MergeCardPreview m_resultCard = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored] private Button m_okButton = null!;
    [Authored] private string m_sound = "MergeDone";

    protected override void OnWake() =>
        m_okButton.Clicked.Add(() => ServiceLocator.Get<IUIService>().Open(Controllers.MERGE_CONTROLLER, Windows.MERGE_SCREEN));

    protected override void OnEnable()
    {
        // Without a rewarded card the previous contents stay and no sound plays.
        if (ServiceLocator.Get<MergeViewModel>().lastRewardedCard.CurrentValue is not { } card) return;
        // The level is the one in the card's own data, with nothing added, unlike the previews
        // before a merge, which show one level more.
        m_resultCard.Init(card.m_id, isSmall: false, card.m_modelData?.level, isBlurred: true);
        m_nameText.SetKey(card.m_configUiData?.nameLocaleId);
        ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(m_sound);
    }
}
