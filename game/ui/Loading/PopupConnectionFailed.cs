using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Tells that the game can't start, and lets the player try again or leave.</summary>
public sealed class PopupConnectionFailed : TweenedWindow
{
    private TaskCompletionSource? m_answer;

    /// <summary>Opens it, and ends when the player wants to try again.</summary>
    /// <param name="values">What the text names, such as a folder.</param>
    public async Task AskToTryAgain(params object[] values)
    {
        if (values.Length > 0 && Object.FindChild("Window/Text")?.GetComponent<Label>() is { } text)
        {
            text.Words = new LocalizedString(LocalizationExtensions.UI_TABLE, text.Key, values);
        }
        m_answer = new TaskCompletionSource();
        if (!this.IsOpened()) OpenNow();
        // Devices are read with each drawn frame. While the game starts there are so few that a quick click would come and go between two.
        var drawsRarely = Graphics.DrawsRarely;
        Graphics.DrawsRarely = false;
        await m_answer.Task;
        Graphics.DrawsRarely = drawsRarely;
        CloseNow();
    }

    [AuthoredAction]
    public void TryAgain() => m_answer?.TrySetResult();

    [AuthoredAction]
    public void CloseApp() => GameLoop.Quit();
}
