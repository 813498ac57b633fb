namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class InboxMessageTemplateConfig
{
    public string id = "";
    public string type = "";
    public string rewardId = "";

    public InboxMessageType messageType => type.GetInboxType();
}

public sealed class InboxScreenSettingsConfig
{
    public InboxScreenSettings v125 = new();
}

public sealed class InboxScreenSettings
{
    public int maxRewardsCount = 6;
    public string confirmDeleteAllReadHeaderLocale = "ui_inbox_confirmDeleteAll_header";
    public string confirmDeleteAllReadTextLocale = "ui_inbox_confirmDeleteAll_text";
    public string confirmDeleteOneMessageHeaderLocale = "ui_inbox_confirmDelete_header";
    public string confirmDeleteOneMessageTextLocale = "ui_inbox_confirmDelete_text";
    public string closeMessageButtonLocale = "ui_inbox_close_button_text";
}
