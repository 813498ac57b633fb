/*
 * Shows two values of a minted piece, read by key from a dictionary, each with its own copy
 * button. Both go through Fill, which tells a pending value, a missing one and a settled one
 * apart.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Where a minted piece is registered, and under which number.</summary>
public sealed class NftLabel : Component
{
    private const string EMPTY_ADDRESS = "0x";
    private const string EMPTY_ID = "0";
    /// <summary>
    /// Up to 14 characters are shown whole. Longer values keep their first six and last four, so
    /// "0x12345678abcde" becomes "0x1234…bcde".
    /// </summary>
    private const int LONGEST_VALUE = 14;

    [Authored] private Label m_adressField = null!;
    [Authored] private Label m_idField = null!;
    [Authored] private Button m_copyAddressButton = null!;
    [Authored] private Button m_copyIdButton = null!;
    [Authored(Meaning = "Stands for what isn't settled yet")] private string m_loadingLabel = "ui_common_loadingLabel";

    public void Show(IReadOnlyDictionary<string, string> nft)
    {
        Fill(m_adressField, m_copyAddressButton, nft.GetValueOrDefault("contractAddress") ?? "", EMPTY_ADDRESS);
        Fill(m_idField, m_copyIdButton, nft.GetValueOrDefault("tokenId") ?? "", EMPTY_ID);
    }

    /// <summary>
    /// A pending value shows the loading text, a missing one an empty label, and neither can be
    /// copied.
    /// </summary>
    private void Fill(Label field, Button copy, string value, string pending)
    {
        var isPending = value == pending;
        field.Text = isPending ? ServiceLocator.Get<ILocalizationService>().GetStringById(m_loadingLabel) : Shorten(value);
        // The copy button gets the whole value, as the label may hold only the shortened one.
        field.GetComponentInParent<CopyButton>()?.wholeText = value;
        copy.Interactable = !isPending && value != "";
    }

    /// <summary>An address is recognised by its ends.</summary>
    private static string Shorten(string value) => value.Length <= LONGEST_VALUE ? value : $"{value[..6]}…{value[^4..]}";
}
