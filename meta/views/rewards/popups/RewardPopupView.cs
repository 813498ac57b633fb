using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

/// <summary>Shows rewards: those that the server granted, or those that a config promises. Where the caller allows it, a film doubles them.</summary>
public sealed partial class RewardPopupView : BaseRewardPopupView, IPopup<RewardPopupData>
{
    private const string m_logSender = nameof(RewardPopupView);

    [Authored(Meaning = "Cloned for each reward")] private RewardItem m_rewardItemPrefab = null!;

    private RewardPopupData? m_data;

    public void Init(RewardPopupData? data)
    {
        if (data == null) return;
        m_data = data;
        BaseInit(null, null, data.m_closeAction, closesByBackground: true);
        SetupDoubling(data);
        Draw(data);
    }

    /// <summary>The first look at the clicker ends with its first reward.</summary>
    public override void ClosePopupWindow()
    {
        if (ServiceLocator.instance!.TryResolve<TutorialViewModel>(out var tutorials)
            && tutorials.currentTutor.CurrentValue == TutorialConstants.CLICKER_TUTORIAL_ID
            && !tutorials.IsFinished(TutorialConstants.CLICKER_TUTORIAL_ID))
        {
            tutorials.executeTutorialAction.Execute((TutorialConstants.CLICKER_TUTORIAL_ID, TutorialConstants.DEFAULT_CLIENT_STEP));
        }
        base.ClosePopupWindow();
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_x2CollectRewardButton.Clicked.Add(OnX2CollectClicked);
        Hold(ServiceLocator.instance!.Resolve<PopupViewModel>().changeRewardPopupData.Where(data => data.m_owner != null && data.m_owner == m_data?.m_owner).Subscribe(Draw));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndDoubling();
    }

    protected override void OnCollectClicked()
    {
        ClosePopupWindow();
        m_data?.m_onCollectButtonAction?.Invoke();
        if (m_data?.m_playGetRewardSound == true) PlayRewardSound();
    }

    private void Draw(RewardPopupData? data)
    {
        if (data == null) return;
        foreach (var cell in rewardsHolder!.Children.Select(c => c.Object).ToArray())
        {
            if (cell != m_rewardItemPrefab.Object) cell.Destroy();
        }
        if (data.m_rewardEntities is { Count: > 0 } entities)
        {
            var rewards = entities.MergeRewards();
            AskForRegistration(rewards.Select(r => r.id));
            foreach (var reward in rewards) AddCell().Init(reward);
        }
        else if (data.m_rewardPositions is { Count: > 0 } positions)
        {
            var rewards = positions.MergeRewards();
            AskForRegistration(rewards.Select(r => r.@params?.id ?? ""));
            foreach (var reward in rewards) AddCell().Init(reward);
        }
    }

    private RewardItem AddCell()
    {
        var cell = m_rewardItemPrefab.Object.Clone(rewardsHolder!.Transform);
        cell.SetActive(true);
        return cell.GetComponent<RewardItem>()!;
    }
}
