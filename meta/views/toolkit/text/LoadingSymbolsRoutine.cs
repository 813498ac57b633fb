using System.Collections;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>One dot, two, three, none: it goes on.</summary>
public sealed class LoadingSymbolsRoutine : Component
{
    private const int MOST = 3;

    [Authored] private string m_loadingSymbol = ".";
    [Authored(Meaning = "Seconds for each")] private float m_loadingAnimationSpeed = 0.4f;
    [Authored] private Label m_loadingSymbolsText = null!;

    protected override void OnEnable() => this.StartRoutine(ShowSymbols());

    private IEnumerator ShowSymbols()
    {
        for (var count = 0; ; count = (count + 1) % (MOST + 1))
        {
            m_loadingSymbolsText.Text = string.Concat(Enumerable.Repeat(m_loadingSymbol, count));
            for (var time = 0f; time < m_loadingAnimationSpeed; time += Time.UnscaledDelta) yield return null;
        }
    }
}
