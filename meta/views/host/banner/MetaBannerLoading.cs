/*
 * Shows start-up progress as a percentage, beside a row of dots that grows and starts over. Events
 * from the hub set the percentage and end the dots, while a routine draws them for as long as
 * m_isLoading holds. Subscriptions last from OnEnable to OnDisable.
 */
using System.Collections;
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MetaBanner;

/// <summary>How far the hub's start-up is, with dots that show that it goes on.</summary>
public sealed class MetaBannerLoading : Component
{
    [Authored] private Label m_loadingText = null!;
    [Authored] private Label m_loadingPercentText = null!;
    [Authored] private string m_loadingSymbol = ".";
    [Authored(Meaning = "Seconds for each dot")] private float m_speed = 0.4f;

    private bool m_isLoading;

    protected override void OnEnable()
    {
        LodestarAPI.events.InitProgressChangedEvent += OnProgressChanged;
        SdkViewModel.onInitialisationSuccess += Finish;
        SdkViewModel.onInitialisationError += Finish;
        // Set before the routine starts, because its loop ends as soon as this is false.
        m_isLoading = !LodestarAPI.isInitialized;
        if (m_isLoading) this.StartRoutine(LoadingRoutine());
    }

    protected override void OnDisable()
    {
        LodestarAPI.events.InitProgressChangedEvent -= OnProgressChanged;
        SdkViewModel.onInitialisationSuccess -= Finish;
        SdkViewModel.onInitialisationError -= Finish;
    }

    /// <summary>
    /// A progress of 0.456 reads "46%"; the invariant culture keeps the digits the same in every
    /// language.
    /// </summary>
    private void OnProgressChanged(float progress) => m_loadingPercentText.Text = (progress * 100).ToString("F0", CultureInfo.InvariantCulture) + "%";

    /// <summary>
    /// A failed start ends the dots just as a successful one does.
    /// </summary>
    private void Finish(AVMetaErrorType error) => Finish();

    private void Finish()
    {
        // The routine sees the flag after its current wait and then ends without writing again, so
        // the text stays empty.
        m_isLoading = false;
        m_loadingText.Text = "";
    }

    private IEnumerator LoadingRoutine()
    {
        // Counts 0, 1, 2, 3 and back to 0; at 0.4 seconds a step, one round takes about 1.6
        // seconds.
        for (var dots = 0; m_isLoading; dots = (dots + 1) % 4)
        {
            m_loadingText.Text = string.Concat(Enumerable.Repeat(m_loadingSymbol, dots));
            // The loop's only yield is here, so m_speed must be above zero. Unscaled time keeps
            // the dots going when the host game slows or stops its clock.
            for (var time = 0f; time < m_speed; time += Time.UnscaledDelta) yield return null;
        }
    }
}
