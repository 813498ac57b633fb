/*
 * Opens the windows for cards, chests, collections, rewards, the generator and avatar items.
 * SubscribeRewards binds the commands in three ways: Open fills a popup and opens it at once,
 * OpenWhenReady awaits the popup's Init first, and OpenPlain opens a window that needs no data.
 * Some commands have a fixed window, others carry an OpenWindowData in which the caller names the
 * controller and the window. New collections take a detour through ShowNewCollections, which may
 * find that there is nothing to show.
 */
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;
using static Ambervale.Controllers;
using static Ambervale.Lodestar.Services.ScreenService.Windows;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the player gets, and what he may get: cards, chests, rewards, the generator and the avatar's things.</summary>
public sealed partial class PopupViewModel
{
    public Command<CardInfoData> showItemCardPopupCommand { get; } = new();

    public Command<FullGachaData> showGachaInfoPopupCommand { get; } = new();

    /// <summary>Takes the ids of the collections.</summary>
    public Command<List<string>> showNewCollectionReceivedPopup { get; } = new();

    /// <summary>Takes the item's id.</summary>
    public Command<string> showSpecialItemReceivedPopup { get; } = new();

    public Command<CollectionRewardData> showCollectionRewardPopup { get; } = new();

    public Command<CollectionRewardData> showCollectionRewardInfoPopup { get; } = new();

    public Command<RewardPopupData> showRewardPopupCommand { get; } = new();

    /// <summary>More rewards for the popup that is shown already: whoever shows them listens.</summary>
    public Command<RewardPopupData> changeRewardPopupData { get; } = new();

    /// <summary>
    /// The window named by the caller must have a component that implements IPopup, since
    /// OpenAndInit looks for one.
    /// </summary>
    public Command<OpenWindowData> openGeneratorPopupCommand { get; } = new();

    public Command<OpenWindowData> openFastRewardPopupCommand { get; } = new();

    public Command<OpenWindowData> openFastRewardResultPopupCommand { get; } = new();

    /// <summary>
    /// Goes through OpenPlain, so its window needs a BasePopupView, not an IPopup as the other
    /// commands with OpenWindowData do.
    /// </summary>
    public Command<OpenWindowData> openGeneratorInfoPopupCommand { get; } = new();

    public Command showClickerBuffAdsPopupCommand { get; } = new();

    public Command<ClickerBuffMultiplier> showClickerBuffAdsRewardPopupCommand { get; } = new();

    /// <summary>
    /// Carries both the place to open and the content; only the content reaches the popup.
    /// </summary>
    public Command<AvatarItemOpenInfoData> openAvatarItemInfoPopupCommand { get; } = new();

    public Command<OpenWindowData> openAvatarAutoFillFilterPopupCommand { get; } = new();

    /// <summary>
    /// Opens the popup if at least one collection has a UI config, and hands over the whole list
    /// even so: of two ids with one known, the popup gets both and has to cope with the unknown
    /// one.
    /// </summary>
    private void ShowNewCollections(List<string> collections)
    {
        if (collections.Exists(id => m_configService.FindCollectionUi(id) != null))
        {
            Open<IPopup<List<string>>>(POPUPS_CONTROLLER, NEW_COLLECTION_POPUP, popup => popup.Init(collections));
        }
        else
        {
            // No popup opens here, so the received collections are cleared at once. An empty list
            // ends here too, because Exists finds nothing in it.
            ServiceLocator.Get<GachaViewModel>().clearNewReceivedCollectionsCommand.Execute();
        }
    }

    private void SubscribeRewards()
    {
        showItemCardPopupCommand.Subscribe(card => Open<MessagePopupView>(
            POPUPS_CONTROLLER, CARD_INFO_POPUP, popup => popup.Init(card.m_cardName, card.m_description, LocalesConstants.UI_COMMON_BACK_BUTTON)));
        // The popup gets the config service along with the chest, so it can look up what the data
        // only refers to.
        showGachaInfoPopupCommand.Subscribe(gacha => Open<IPopup<FullGachaData, IConfigService>>(
            POPUPS_CONTROLLER, GACHA_INFO_POPUP, popup => popup.Init(gacha, m_configService)));
        showNewCollectionReceivedPopup.Subscribe(ShowNewCollections);
        showSpecialItemReceivedPopup.Subscribe(item => Open<IPopup<string>>(POPUPS_CONTROLLER, SPECIAL_ITEM_POPUP, popup => popup.Init(item)));
        // The window opens after the task from Init has ended, so the player doesn't see it half
        // filled. If Init throws, the window stays closed.
        showCollectionRewardPopup.Subscribe(reward => OpenWhenReady<IAwaitedPopup<CollectionRewardData>>(
            POPUPS_CONTROLLER, COLLECTION_REWARD_POPUP, popup => popup.Init(reward)).Forget());
        showCollectionRewardInfoPopup.Subscribe(reward => OpenWhenReady<IAwaitedPopup<CollectionRewardData>>(
            POPUPS_CONTROLLER, COLLECTION_REWARD_INFO_POPUP, popup => popup.Init(reward)).Forget());
        showRewardPopupCommand.Subscribe(rewards => Open<IPopup<RewardPopupData>>(POPUPS_CONTROLLER, REWARD_POPUP, popup => popup.Init(rewards)));
        openGeneratorPopupCommand.Subscribe(OpenAndInit);
        openFastRewardPopupCommand.Subscribe(OpenAndInit);
        openFastRewardResultPopupCommand.Subscribe(OpenAndInit);
        openGeneratorInfoPopupCommand.Subscribe(window => OpenPlain(window.controllerKey, window.windowKey));
        showClickerBuffAdsPopupCommand.Subscribe(_ => OpenPlain(POPUPS_CONTROLLER, CLICKER_BUFF_ADS_POPUP));
        showClickerBuffAdsRewardPopupCommand.Subscribe(multiplier => Open<IPopup<ClickerBuffMultiplier>>(
            POPUPS_CONTROLLER, CLICKER_BUFF_ADS_REWARD_POPUP, popup => popup.Init(multiplier)));
        openAvatarItemInfoPopupCommand.Subscribe(item => Open<IPopup<AvatarItemSetupData>>(
            item.m_openWindowData.controllerKey, item.m_openWindowData.windowKey, popup => popup.Init(item.m_setupData)));
        openAvatarAutoFillFilterPopupCommand.Subscribe(OpenAndInit);

        // Looks up IPopup on whatever window the caller named and calls its Init without data, so
        // such a popup has to find its content by itself.
        void OpenAndInit(OpenWindowData window) => Open<IPopup>(window.controllerKey, window.windowKey, popup => popup.Init());
    }
}
