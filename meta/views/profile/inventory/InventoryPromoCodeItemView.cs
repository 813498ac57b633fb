/*
 * Shows a partner's code with its texts, picture and buttons, as the promo code's UI config
 * describes them. OnWake adds the handlers, which read m_config and item at the press and so use
 * what Init stored. FillView decides which buttons are seen: a plain one or a social network's for
 * using the code, and another for the partner's page.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews.Inventory;

/// <summary>A code for a partner's shop: it can be copied, and the shop is a press away.</summary>
public sealed class InventoryPromoCodeItemView : InventoryBaseItemView
{
    [Authored] private Image m_rewardIcon = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored] private Label m_codeText = null!;
    [Authored] private Color m_defaultButtonColor = Theme.Accent;
    [Authored] private Button m_useButton = null!;
    [Authored] private Image m_useButtonImage = null!;
    [Authored] private Button m_copyButton = null!;
    [Authored(Meaning = "Where the code is used on a social network")] private List<SerializedButtonKVP> m_useButtons = [];
    [Authored(Meaning = "The partner's own pages there")] private List<SerializedButtonKVP> m_socialButtons = [];

    private PromoCodeItemsUIConfig m_config = null!;

    protected override void OnWake()
    {
        m_useButton.Clicked.Add(OpenShop);
        // A button listed for several networks gets its handler once; without Distinct one press
        // would open the link several times.
        foreach (var use in m_useButtons.Select(b => b.m_button).Distinct()) use.Clicked.Add(OpenShop);
        foreach (var page in m_socialButtons.Select(b => b.m_button).Distinct()) page.Clicked.Add(() => Open(m_config.socialLink));
        m_copyButton.Clicked.Add(() => Clipboard.Text = item.code ?? "");
    }

    protected override bool TryFillConfigs()
    {
        // The lookup may give null in spite of the mark; the next line checks for it.
        m_config = configs.FindPromoCode(item.cId)!;
        // The item needs an entry in CERT_ITEMS besides its UI config. A missing list yields null,
        // which is not true, so the view is removed as well.
        return m_config != null && configs.GetConfig<List<ItemConfig>>(ConfigsNames.CERT_ITEMS)?.Exists(i => i.id == item.cId) == true;
    }

    protected override void FillView()
    {
        m_nameText.SetKey(m_config.nameLocaleId);
        text.SetKey(m_config.descriptionLocaleId);
        m_codeText.Text = item.code ?? "";
        // A colour that can't be parsed falls back to the authored one.
        m_useButtonImage.Color = Color.TryParse(m_config.inventoryButtonColor, out var color) ? color : m_defaultButtonColor;

        var isSocial = m_config.inventoryButtonType == InventoryButtonType.SOCIAL;
        // The plain button and the social ones exclude each other: a SOCIAL item with a link shows
        // its network's button, one of another type shows m_useButton, and without a link neither
        // appears.
        m_useButton.Object.SetActive(!isSocial && !string.IsNullOrEmpty(m_config.link));
        ShowFitting(m_useButtons, isSocial && !string.IsNullOrEmpty(m_config.link));
        // Depends on socialLink alone, so the partner's page can be offered beside either kind of
        // use button.
        ShowFitting(m_socialButtons, !string.IsNullOrEmpty(m_config.socialLink));
        PromoCodePicture.Load(m_config, m_rewardIcon);
    }

    /// <summary>Shows the button of the item's social network. One button may stand for several networks.</summary>
    private void ShowFitting(List<SerializedButtonKVP> buttons, bool isWanted)
    {
        // Grouping gives a shared button one decision. If it is listed for networks A and B and
        // the item belongs to A, going entry by entry would show it for A and hide it again for B.
        foreach (var group in buttons.GroupBy(b => b.m_button))
            group.Key.Object.SetActive(isWanted && group.Any(b => b.m_type == m_config.socialType));
    }

    private void OpenShop() => Open(m_config.link);

    private static void Open(string? link)
    {
        // With no link a press does nothing.
        if (!string.IsNullOrEmpty(link)) WebPage.Open(link).Forget();
    }
}

/// <summary>A button that belongs to one social network.</summary>
public sealed class SerializedButtonKVP : IAuthoredRecord
{
    [Authored] public SocialType m_type { get; set; }

    [Authored] public Button m_button { get; set; } = null!;
}
