/*
 * Lets the player narrow the grid to one collection. A click sends this button's id to
 * MergeViewModel, and the look changes only when the view model's filter comes back through the
 * subscription, so the buttons stay in step with one another.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>Shows the cards of one collection, or of all.</summary>
public sealed class MergeFilterView : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private AddressableIconView m_icon = null!;
    [Authored] private SceneObject m_selectedMark = null!;
    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "Of collections that are left out")] private float m_dimmedOpacity = 0.45f;

    private string m_id = CollectionConstants.ALL_FILTER_ID;

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    public void Init(string id, string iconPath)
    {
        m_id = id;
        Object.Name = "filter_" + id;
        m_icon.Init(iconPath, ServiceLocator.Get<IFetchService>());
        // The subscription delivers the current filter at once, so the button starts with the
        // right look. Each Init subscribes anew; the merge screen calls it once on each clone.
        Hold(Merge.currentCollectionFilter.Subscribe(ShowFilter));
        Hold(ServiceLocator.Get<TutorialViewModel>().ObserveFinished(TutorialConstants.MERGE_TUTORIAL_ID)
            .Subscribe(isFinished => m_button.Interactable = isFinished));
    }

    /// <summary>
    /// Reads m_id at the click, so it may be wired before Init sets the id.
    /// </summary>
    protected override void OnWake() => m_button.Clicked.Add(() => Merge.changeCurrentFilter.Execute(m_id));

    private void ShowFilter(string filter)
    {
        m_selectedMark.SetActive(filter == m_id);
        // With the filter for all, no button is dimmed, but only the one for all is marked.
        m_group.Alpha = filter == m_id || filter == CollectionConstants.ALL_FILTER_ID ? 1 : m_dimmedOpacity;
    }
}
