using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Leads a new player through the first improvement: which pieces to touch, and when they are enough.</summary>
[ClassOrder(1)]
public sealed class AvatarUpgradeLesson : Component
{
    private const string OPEN = "avatar_open_upgradeScreen";
    private const string DESCRIPTION = "avatar_upgradeScreen_description";
    private const string CHOOSE = "avatar_upgradeScreen_choose_items";
    private const string UPGRADE = "avatar_upgradeScreen_upgrade";

    [Authored] private AvatarItemsTable m_table = null!;
    [Authored] private AvatarProgressPanel m_progressPanel = null!;
    [Authored] private ScrollView m_scroll = null!;

    private static TutorialViewModel m_tutorials => ServiceLocator.Get<TutorialViewModel>();

    private CompositeDisposable m_disposable = [];
    private string? m_reported;

    private static IAvatarItemsHandler Items => ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;

    /// <summary>Whether the lesson says at this step which pieces can be touched.</summary>
    internal static bool Holds(string? step) => step is DESCRIPTION or CHOOSE or UPGRADE;

    protected override void OnEnable() => m_disposable =
    [
        m_tutorials.ObserveStep(TutorialConstants.AVATAR_TUTORIAL_ID).Subscribe(OnStepChanged),
        Items.onAvatarItemsChangedCommand.Subscribe(_ => Lead()),
        Items.donorItemsCountChangedCommand.Subscribe(_ => Lead()),
        Items.sourceItemSuccessfullyUpgradeCommand.Subscribe(_ => Finish(UPGRADE)),
    ];

    protected override void OnDisable()
    {
        m_disposable.Dispose();
        Items.nextTutorItemToChoose.Value = null;
        m_scroll.Vertical = true;
    }

    private void OnStepChanged(string? step)
    {
        m_reported = null;
        // The next piece of the lesson lies at the top of the list, which therefore mustn't be scrolled.
        m_scroll.Vertical = m_tutorials.currentTutor.CurrentValue != TutorialConstants.AVATAR_TUTORIAL_ID || !Holds(step);
        Finish(OPEN);
        Lead();
    }

    private void Lead()
    {
        if (!m_tutorials.IsAt(TutorialConstants.AVATAR_TUTORIAL_ID, CHOOSE)) return;
        var source = Items.avatarItems.FirstOrDefault(i => i.m_isSourceToUpgrade);
        // The lesson ends when enough was improved, and isn't needed by somebody who has improved something before.
        var isReady = source != null && m_progressPanel.growth.Level > (source.m_itemModel.level ?? 1);
        var next = isReady ? null : source == null ? ChooseSource() : m_table.groups.FirstOrDefault(g => g.m_items.Exists(i => !i.m_isDonor));
        if (next != null) m_table.ScrollTo(next);
        Items.nextTutorItemToChoose.Value = next;
        if (isReady) Finish(CHOOSE);
        else if (next == null) Finish(CHOOSE, TutorialConstants.COMMON_SKIP_ACTION);
    }

    /// <summary>The piece that the lesson improves: one with a bonus if there is any, since the lesson shows how a bonus grows.</summary>
    private AvatarItemSetupData? ChooseSource() => m_table.groups.FirstOrDefault(g => g.m_buffs is { Count: > 0 }) ?? m_table.groups.FirstOrDefault();

    private void Finish(string step, string action = TutorialConstants.DEFAULT_CLIENT_STEP)
    {
        // Each step is reported once. A second report before the server has answered would count for the next step.
        if (m_reported == step || !m_tutorials.IsAt(TutorialConstants.AVATAR_TUTORIAL_ID, step)) return;
        m_reported = step;
        m_tutorials.executeTutorialAction.Execute((TutorialConstants.AVATAR_TUTORIAL_ID, action));
    }
}
