/*
 * Lists the merges that the server proposes and sends the active ones back to be carried out.
 * While the screen is enabled it listens to the merge view model: a proposal goes through Draw
 * into m_merges, which feeds the table, the confirm button and the request. Success opens the
 * result screen, and an error frees the button again.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>All merges that the server proposes, carried out in one go.</summary>
public sealed class AutoMergeScreenView : Component, ITableSource
{
    private const int MaxDonors = 2;

    [Authored] private Button m_confirmButton = null!;
    [Authored] private TableView m_table = null!;
    [Authored] private SceneObject m_rowTemplate = null!;
    [Authored] private float m_rowHeight = 148;

    private readonly List<AutoMergeData> m_merges = [];
    private CompositeDisposable m_disposable = [];

    public int RowCount => m_merges.Count;

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    private static PopupViewModel Popups => ServiceLocator.Get<PopupViewModel>();

    public float HeightOf(int row) => m_rowHeight;

    public TableCell CellFor(TableView table, int row)
    {
        var cell = table.TakeCell<MergeRoadmapItem>(m_rowTemplate);
        cell.Object.Name = "row_" + row;
        cell.Init(m_merges[row], UpdateConfirmButton);
        return cell;
    }

    protected override void OnWake()
    {
        m_table.Source = this;
        m_confirmButton.Clicked.Add(Confirm);
    }

    protected override void OnEnable()
    {
        // A new set each time, since a disposed CompositeDisposable disposes at once whatever is
        // added to it.
        m_disposable =
        [
            Merge.onCardsMerged.Subscribe(_ => ServiceLocator.Get<IUIService>().Open(Controllers.MERGE_CONTROLLER, Windows.AUTO_MERGE_RESULT_SCREEN)),
            Merge.onCardsMergeError.Subscribe(_ => UpdateConfirmButton()),
            // New configs may allow other merges.
            ServiceLocator.Get<IConfigService>().onConfigsUpdated.Subscribe(_ => Merge.requestAutoUpdateData.Execute()),
            Merge.cardsAutoUpdateData.Skip(1).WhereNotNull().Subscribe(Draw),
        ];
        // The current value is drawn here and skipped in the subscription above, or it would be
        // drawn twice. Here null leads to the error popup, while a later null is ignored.
        Draw(Merge.cardsAutoUpdateData.CurrentValue);
    }

    protected override void OnDisable() => m_disposable.Dispose();

    private void Draw(AutoUpgradeRoadMapResponse? proposal)
    {
        m_merges.Clear();
        // A missing proposal and an empty one are treated alike: the popup comes up over an empty
        // table.
        if (proposal is not { roadMap.Count: > 0 }) Popups.showErrorPopupCommand.Execute(ErrorType.UNKNOWN);
        else
        {
            // Left out are merges without a donor list, with more than two donors, or for a card
            // that is not among those to merge. If none remains, the table is empty without a
            // popup.
            m_merges.AddRange(proposal.roadMap
                .Where(merge => merge.Value is { Count: <= MaxDonors } && Merge.allCardsToMerge.Any(card => card.m_id == merge.Key))
                .Select(merge => new AutoMergeData(merge.Key, merge.Value)));
        }
        m_table.Reload();
        m_table.ScrollToTop();
        UpdateConfirmButton();
    }

    /// <summary>
    /// With no merges at all this is false too, so an empty request can't be confirmed.
    /// </summary>
    private void UpdateConfirmButton() => m_confirmButton.Interactable = m_merges.Exists(merge => merge.active);

    private void Confirm()
    {
        // Off while the answer is awaited, so that one press sends one request; onCardsMergeError
        // turns it on again through UpdateConfirmButton.
        m_confirmButton.Interactable = false;
        Merge.updateCards.Execute(new AutoUpgradeRoadMapResponse
        {
            roadMap = m_merges.Where(merge => merge.active)
            .ToDictionary(merge => merge.m_updateCardId, merge => merge.m_cards)
        });
    }
}
