/*
 * Feeds a table with quest rows that a subclass puts together. RedrawQuests asks CreateRows for
 * them, stores them and reloads the table, which reads them back through RowCount, HeightOf and
 * CellFor. A redraw follows when the screen is enabled, when configs change and when a claimed
 * reward is reported. The screen is also the timer of its cells: OnUpdate moves one FlareClock on,
 * and cells read currentAnimTime, so that their flares run in step.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>A screen with a long list of quests. Cells claim the rewards themselves; the list only follows.</summary>
public abstract class BaseQuestScreenView : BasePopupView, ITableSource, IAnimationTimer
{
    [Authored] private TableView m_table = null!;
    [Authored] private BaseQuestView m_questViewPrefab = null!;
    [Authored(Meaning = "The row that advertisements fill")] private TableCell? m_adQuestView;
    [Authored] private AudioMeta? m_collectRewardSound;
    [Authored(Meaning = "Seconds in which finished quests glow up and down")] private float m_flareRewardAnimDuration = 1.517f;

    private List<QuestRow> m_rows = [];
    private FlareClock? m_flareClock;

    public float currentAnimTime => m_flareClock?.currentAnimTime ?? 0;

    /// <summary>
    /// An inactive screen says it has no rows, so the table has no index to ask for. HeightOf and
    /// CellFor use the index unchecked.
    /// </summary>
    public int RowCount => Object.ActiveInHierarchy ? m_rows.Count : 0;

    protected static QuestsViewModel questsViewModel => ServiceLocator.Get<QuestsViewModel>();

    protected static ApplicationViewModel applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();

    protected static IConfigService configService => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// Made at first use and then kept, with the game id of that moment. The concrete class's name
    /// becomes the sender in its log lines.
    /// </summary>
    protected QuestSelection selection => field ??= new QuestSelection(configService, applicationViewModel.gameId.CurrentValue, GetType().Name);

    protected TableView table => m_table;

    /// <summary>The row of the advertisements, where the screen has one.</summary>
    protected IEnumerable<QuestRow> adRow => m_adQuestView == null ? [] : [new QuestRow(m_adQuestView)];

    /// <summary>
    /// Read from the row's template and not from a cell, so the height is known before a cell
    /// exists. Every template therefore needs a LayoutHint.
    /// </summary>
    public float HeightOf(int row) => m_rows[row].template.GetComponent<LayoutHint>()!.Height;

    public TableCell? CellFor(TableView table, int row)
    {
        var (template, content) = m_rows[row];
        try
        {
            // A free cell with the template's ReuseId is taken first, and a clone is made only if
            // there is none. Init must therefore overwrite what a used cell showed before.
            var cell = table.TakeFree(template.ReuseId) ?? template.Object.Clone(table.Scroll!.Content).GetComponent<TableCell>()!;
            // Rows of another kind, such as the one for advertisements, get no content here and
            // have to fill themselves.
            if (cell is BaseQuestView quest) quest.Init(content, this);
            else if (cell is QuestTypeCounter counter) counter.Init(content);
            return cell;
        }
        catch (Exception e)
        {
            LogService.LogError("Error\n" + e.Message, nameof(BaseQuestScreenView));
            return null;
        }
    }

    protected QuestRow RowOf(string questId) => new(m_questViewPrefab, questId);

    /// <summary>What the list shows, from top to bottom; none while that can't be said, then it stays as it is.</summary>
    protected abstract List<QuestRow>? CreateRows();

    protected virtual void RedrawQuests()
    {
        // Leaving on null keeps the stored rows and the table in agreement. A hidden screen can
        // skip the work because OnEnable redraws it.
        if (!Object.ActiveInHierarchy || CreateRows() is not { } rows) return;
        m_rows = rows;
        m_table.Reload();
    }

    protected void OnQuestRewardClaimed(List<RewardEntity> rewards)
    {
        // Screens that aren't visible hear of the claimed quest, too, but must play no sound.
        if (Object.ActiveInHierarchy) m_collectRewardSound?.Play();
        LogService.LogMessage("Claimed quest reward with reward: \n" + string.Join("\n", rewards.Select(r => r.id)), nameof(BaseQuestScreenView));
        RedrawQuests();
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_flareClock = new FlareClock(m_flareRewardAnimDuration);
        m_table.Source = this;
        Hold(configService.onConfigsUpdated.Subscribe(_ => RedrawQuests()));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        RedrawQuests();
    }

    protected override void OnUpdate() => m_flareClock!.Advance(Time.UnscaledDelta);

    /// <param name="content">A quest's id, or a header's text.</param>
    protected sealed record QuestRow(TableCell template, string content = "");
}
