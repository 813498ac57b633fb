using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.DataModel;

public sealed class OpenWindowData(Windows windowKey, Controllers controllerKey)
{
    public Windows windowKey { get; } = windowKey;

    public Controllers controllerKey { get; } = controllerKey;
}

public sealed class MessagePopupData(string headerLocale, string descriptionLocale)
{
    public string m_headerLocale = headerLocale;
    public string m_descriptionLocale = descriptionLocale;
}

public sealed class ConfirmActionPopupData(string headerLocale, string textLocale, Action? actionOnConfirm, Action? actionOnCancel)
{
    public string m_headerLocale = headerLocale;
    public string m_textLocale = textLocale;

    /// <summary>Stands where the text says {0}, such as a price.</summary>
    public decimal? m_number;
    public Action? m_actionOnConfirm = actionOnConfirm;
    public Action? m_actionOnCancel = actionOnCancel;
}

/// <summary>The captions of the buttons are texts, not keys.</summary>
public sealed class DialogPopupData(string headerLocale, string textLocale, string closeCaption, string acceptCaption,
    Action? actionOnAccept, Action? actionOnClose = null)
{
    public string m_headerLocale = headerLocale;
    public string m_textLocale = textLocale;
    public string m_closeCaption = closeCaption;
    public string m_acceptCaption = acceptCaption;
    public Action? m_actionOnAccept = actionOnAccept;
    public Action? m_actionOnClose = actionOnClose;
}

public sealed class InboxWindowData(Controllers controllerKey, Windows windowKey, InboxMessage message, InboxMessageTemplateConfig template)
{
    public Controllers m_controllerKey = controllerKey;
    public Windows m_windowKey = windowKey;
    public InboxMessage m_message = message;
    public InboxMessageTemplateConfig m_template = template;
}

public sealed class CardInfoData
{
    public string m_cardName = "";
    public string m_description = "";
}

public sealed class AvatarItemOpenInfoData(AvatarItemSetupData setupData, OpenWindowData openWindowData)
{
    public OpenWindowData m_openWindowData = openWindowData;
    public AvatarItemSetupData m_setupData = setupData;
}

/// <summary>Shows what a collection's level brings, and lets the player claim it.</summary>
public sealed class CollectionRewardData
{
    public CollectionModel? m_collectionModel;
    public string m_rewardId = "";
    public RewardPreview? m_rewardPreview;
    public ClaimCollectionRewardData? m_collectionReward;
}

public sealed class ClaimCollectionRewardData
{
    public string m_collectionId = "";
    public int m_level;
}

/// <summary>Shows rewards that the player got, or may get.</summary>
public sealed class RewardPopupData
{
    public List<RewardEntity>? m_rewardEntities;
    public List<RewardPosition>? m_rewardPositions;
    public Action? m_closeAction;
    public Action? m_onCollectButtonAction;

    /// <summary>The view that opened the popup. Only it may change the rewards while they are shown.</summary>
    public object? m_owner;

    /// <summary>A tap beside the popup closes it.</summary>
    public bool m_closingBackground = true;
    public bool m_playGetRewardSound = true;
    public Action? m_onX2CollectButtonAction;
    public string m_adPlacementId = "";

    /// <summary>Whether an advertisement doubles the rewards.</summary>
    public bool HasX2Support => m_onX2CollectButtonAction != null && !string.IsNullOrEmpty(m_adPlacementId);
}
