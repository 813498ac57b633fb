/*
 * Keeps its own list of newly received collections and asks for the popup that announces them. The
 * list is renewed from GachaViewModel each time the combined subscription fires, and Announce runs
 * after that and on enabling. When the popup has finished closing the list is emptied, which
 * brings newCollectionsCount back to zero.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Announces new collections as soon as nothing else is being presented to the player.</summary>
public sealed class NewCollectionsHandler : Component
{
    private readonly List<string> m_newCollectionIds = [];

    /// <summary>Those that wait to be shown, or are shown.</summary>
    public int newCollectionsCount => m_newCollectionIds.Count;

    private static PopupViewModel Popups => ServiceLocator.Get<PopupViewModel>();

    private static BaseWindow? Window => Popups.GetWindow(Controllers.POPUPS_CONTROLLER, Windows.NEW_COLLECTION_POPUP);

    protected override void OnWake()
    {
        var received = ServiceLocator.Get<GachaViewModel>().newReceivedCollections;
        var gates = ServiceLocator.Get<ICombineSubscriptionService>();
        Hold(gates.CombinedProperty(received.ObserveCountChanged(), ReactiveFlagConstants.CAN_SHOW_NEW_COLLECTION_POPUP, true).Subscribe(_ =>
        {
            m_newCollectionIds.Clear();
            // A collection received twice is announced once: A, A, B becomes A, B.
            m_newCollectionIds.AddRange(received.Distinct());
            Announce();
        }));
        Window?.closeFinished.Add(m_newCollectionIds.Clear);
    }

    protected override void OnEnable() => Announce();

    private void Announce()
    {
        // Any state but CLOSE holds the command back, so a round in progress isn't started again.
        // The popup gets a copy, which clearing this list doesn't touch.
        if (m_newCollectionIds.Count > 0 && Window is { state: WindowState.CLOSE })
            Popups.showNewCollectionReceivedPopup.Execute([.. m_newCollectionIds]);
    }
}
