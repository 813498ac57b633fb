using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Opens a page outside of the game, such as the privacy policy.</summary>
public sealed class OpenLinkButton : Component
{
    [Authored] private string m_link = "";
    [Authored(Meaning = "Milliseconds; lets the button show that it was pressed")] private int m_delay = 100;

    protected override void OnWake() => GetComponent<Button>()!.Clicked.Add(() => Open().Forget(this));

    private async Task Open()
    {
        await Wait.RealSeconds(m_delay / 1000f, this);
        Application.OpenUrl(m_link);
    }
}
