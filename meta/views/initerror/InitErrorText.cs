using Ambervale.Lodestar.MVVM.Views.Engine;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.NoticeView;

/// <summary>Names the one reason for a failed start that the player can do something about.</summary>
public sealed class InitErrorText : Component
{
    [Authored] private AVLocalisedRichText m_text = null!;

    protected override void OnEnable()
    {
        var isOffline = LodestarAPI.initializedError?.errorType == AVMetaErrorType.CONNECTION_ERROR;
        m_text.SetStandIn(isOffline ? "errors_connectionProblems_label" : null);
    }
}
