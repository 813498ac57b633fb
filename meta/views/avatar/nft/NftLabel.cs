using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Where a minted piece is registered, and under which number.</summary>
public sealed class NftLabel : Component
{
    private const string EMPTY_ADDRESS = "0x";
    private const string EMPTY_ID = "0";

    [Authored] private Label m_adressField = null!;
    [Authored] private Label m_idField = null!;
    [Authored] private Button m_copyAddressButton = null!;
    [Authored] private Button m_copyIdButton = null!;
    [Authored(Meaning = "Stands for what isn't settled yet")] private string m_loadingLabel = "ui_common_loadingLabel";

    private string m_address = "";
    private string m_id = "";

    public void Show(IReadOnlyDictionary<string, string> nft)
    {
        (m_address, m_id) = (nft.GetValueOrDefault("contractAddress") ?? "", nft.GetValueOrDefault("tokenId") ?? "");
        Fill(m_adressField, m_copyAddressButton, m_address, EMPTY_ADDRESS);
        Fill(m_idField, m_copyIdButton, m_id, EMPTY_ID);
    }

    protected override void OnWake()
    {
        m_copyAddressButton.Clicked.Add(() => Clipboard.Text = m_address);
        m_copyIdButton.Clicked.Add(() => Clipboard.Text = m_id);
    }

    private void Fill(Label field, Button copy, string value, string pending)
    {
        var isPending = value == pending;
        field.Text = isPending ? ServiceLocator.instance!.Resolve<ILocalizationService>().GetStringById(m_loadingLabel) : value;
        copy.Interactable = !isPending && value != "";
    }
}
