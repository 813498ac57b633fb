using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Opens a page outside of the game, such as the privacy policy.</summary>
public sealed class AVGoToLinkComponent : Component
{
    [Authored] private string m_link = "";
    [Authored(Meaning = "Milliseconds; lets the button show that it was pressed")] private int m_delay = 100;

    public void GoToLink() => Open().Forget(this);

    protected override void OnWake() => GetComponent<Button>()!.Clicked.Add(GoToLink);

    private async Task Open()
    {
        await Wait.RealSeconds(m_delay / 1000f, this);
        WebPage.Open(m_link).Forget();
    }
}
