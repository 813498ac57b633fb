/*
 * Works through a queue of collection ids in a single window. Init fills the queue, and ShowNext
 * takes ids from it until it can draw one. Each close asks ShowNext for another: if there is one,
 * the window opens again with it. Once the queue has run out the closing goes through, after the
 * gacha tutorial was moved on and GachaViewModel was told to clear its new collections.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Announces the collections that the player has just begun, one after the other.</summary>
public sealed class CollectionReceivedPopupView : BasePopupView, IPopup<List<string>>
{
    [Authored] private AddressableIconView m_collectionPicture = null!;
    [Authored(Meaning = "What the whole collection brings")] private AddressableIconView m_rewardPicture = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored] private AVLocalisedRichText m_rewardDescription = null!;

    private readonly Queue<string> m_newCollections = new();

    public void Init(List<string> data)
    {
        BaseInit();
        // Ids left over from an earlier round would otherwise come before the new ones.
        m_newCollections.Clear();
        foreach (var id in data) m_newCollections.Enqueue(id);
        ShowNext();
    }

    /// <summary>
    /// With the ids A, B and C, Init shows A, the first close brings B, the second C, and the third
    /// really closes the window.
    /// </summary>
    public override void ClosePopupWindow()
    {
        if (ShowNext())
        {
            // Coming up once more says that this is another one.
            baseWindow.Open();
            return;
        }
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        if (tutorials.IsAt(TutorialConstants.GACHA_TUTORIAL_ID, TutorialConstants.CLOSE_GACHA_POPUPS))
            tutorials.executeTutorialAction.Execute((TutorialConstants.GACHA_TUTORIAL_ID, TutorialConstants.DEFAULT_CLIENT_STEP));
        ServiceLocator.Get<GachaViewModel>().clearNewReceivedCollectionsCommand.Execute();
        base.ClosePopupWindow();
    }

    /// <returns>False when there is none left.</returns>
    private bool ShowNext()
    {
        var fetcher = ServiceLocator.Get<IFetchService>();
        // An id without a UI config is logged and passed over within the same call, so it doesn't
        // end the round for those behind it.
        while (m_newCollections.TryDequeue(out var id))
        {
            if (ServiceLocator.Get<IConfigService>().FindCollectionUi(id) is not { } collection)
            {
                LogService.LogError("Cant find collection ui config with id " + id, "CollectionReceivedPopup");
                continue;
            }
            m_nameText.SetKey(collection.nameLocaleId);
            m_rewardDescription.SetKey(collection.maxRewardDescriptionLocaleId);
            m_collectionPicture.Init(collection.previewSpriteAsset, fetcher);
            // The picture is that of the highest level, whatever level the player has reached.
            m_rewardPicture.Init(collection.GetPreview(CollectionConstants.MAX_COLLECTION_LEVEL).iconAsset, fetcher);
            return true;
        }
        return false;
    }
}
