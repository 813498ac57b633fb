/*
 * Plays the opening of a chest on a screen of its own, then hands over to the reward window.
 * OnEnable clears the skip flag, enables the chest view and ties its events together: once spawned
 * the chest opens, and when its card animation starts ShowCards swaps the windows. The skip flag
 * lives in GachaViewModel, where the reward screen reads and resets the same one.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Opens the crate alone, and passes on to the cards that came out of the last one. Testers look at a reveal again with it.</summary>
public sealed class GachaChestScreenView : Component
{
    [Authored] private Button m_skipButton = null!;

    private BaseGachaChestView? m_gachaChestView;

    private static GachaViewModel m_gachaViewModel => ServiceLocator.Get<GachaViewModel>();

    protected override void OnWake() => m_skipButton.Clicked.Add(Skip);

    protected override void OnEnable()
    {
        var looks = m_gachaViewModel.currentGacha.CurrentValue?.m_uiConfig;
        // Without a current gacha or its ui config this compares null with true, so the button
        // stays hidden.
        m_skipButton.Object.SetActive(looks?.canBeSkiped == true);
        m_gachaViewModel.setSkipGachaCommand.Execute(false);
        ButtonsContainerController.m_closeEvent.Execute();
        HeaderView.closeEvent.Execute();
        m_gachaChestView = ServiceLocator.Get<ISceneObjectViewService>().EnableScreen<BaseGachaChestView>(looks?.chestKey ?? "");
        // With no chest there is no event to wait for, so the cards come at once.
        if (m_gachaChestView == null)
        {
            ShowCards();
            return;
        }
        m_gachaChestView.m_onStartCardSpawnAnimation.Add(ShowCards);
        // The previous screen has hidden the chest, so it opens only once it has appeared again.
        m_gachaChestView.m_onChestSpawned.Add(m_gachaChestView.Open);
        // Spawn comes after both subscriptions, so that an event raised during the call still
        // finds its handlers.
        m_gachaChestView.Spawn();
    }

    protected override void OnDisable() => ForgetChest();

    private void Skip()
    {
        if (m_gachaViewModel.skipOpenGacha.CurrentValue) return;
        m_gachaViewModel.setSkipGachaCommand.Execute(true);
        m_gachaChestView?.Skip();
    }

    private void ShowCards()
    {
        ForgetChest();
        m_skipButton.Object.SetActive(false);
        var windows = ServiceLocator.Get<IUIService>();
        windows.Close(Controllers.GACHA_CONTROLLER, Windows.GACHA_CHEST_SCREEN);
        windows.Open(Controllers.GACHA_CONTROLLER, Windows.GACHA_REWARD_SCREEN);
    }

    private void ForgetChest()
    {
        // ShowCards and OnDisable both come here; the cleared field turns a second call into a
        // no-op.
        if (m_gachaChestView == null) return;
        m_gachaChestView.m_onStartCardSpawnAnimation.Remove(ShowCards);
        m_gachaChestView.m_onChestSpawned.Remove(m_gachaChestView.Open);
        m_gachaChestView = null;
    }
}
