using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Something is missing that the shop has.</summary>
public sealed class PopupShopPurchasingPanel : TweenedWindow
{
    [Authored] private Button? m_acceptButton;
    [Authored] private Button? m_declineButton;
    [Authored(Meaning = "All round the question")] private Button? m_backgroundButton;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_declineButton?.Clicked.Add(CloseNow);
        m_backgroundButton?.Clicked.Add(CloseFromOutside);
        m_acceptButton?.Clicked.Add(() =>
        {
            CloseNow();
            windowManager.FindWindow<ShopPanel>().OpenIfClosed();
        });
    }
}
