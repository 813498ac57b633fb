/*
 * Fills one line with a buff's icon, amount and description, looked up by its id.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>What an item does for the player, in one line.</summary>
public sealed class AvatarPopupBuffRow : Component
{
    [Authored] private AvatarItemBuffView m_avatarItemBuffView = null!;
    [Authored] private Label m_value = null!;
    [Authored] private AVLocalisedRichText m_description = null!;

    public void Init(string buffId)
    {
        var configs = BuffConfigs.Read(nameof(AvatarPopupBuffRow));
        m_avatarItemBuffView.Init(buffId);
        // An unknown bonus and a buff missing from the configs both end here as a plain 0, without
        // prefix or postfix.
        m_value.Text = configs.GetValue(buffId)?.Write() ?? "0";
        m_description.SetKey(configs.FindStatistic(buffId)?.descriptionLocaleId);
    }
}
