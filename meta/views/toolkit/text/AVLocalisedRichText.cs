using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>
/// Shows one of the hub's texts in the language of the moment. It may stand in the host game before the hub has any
/// texts, and then waits for them.
/// </summary>
public sealed class AVLocalisedRichText : Component
{
    [Authored(Meaning = "Key of the hub's own texts")] private string? m_initLocalisationKey;

    private decimal? m_number;
    private string? m_standIn;
    private Label? m_text;
    private LanguageViewModel? m_languageViewModel;

    public string? localeKey => m_initLocalisationKey;

    private Label? Text => m_text ??= GetComponent<Label>();

    /// <param name="number">Stands where the text says {0}.</param>
    public void SetKey(string? key, decimal? number = null)
    {
        (m_initLocalisationKey, m_number) = (key, number);
        SetText();
    }

    /// <summary>Shows another text instead of the component's own one, until this is called with null.</summary>
    public void SetStandIn(string? key)
    {
        m_standIn = key;
        SetText();
    }

    public void SetText()
    {
        if (m_languageViewModel == null || Text == null) return;
        if (m_standIn != null)
        {
            Text.Text = m_languageViewModel.GetStringById(m_standIn);
            return;
        }
        var text = m_languageViewModel.GetStringById(m_initLocalisationKey);
        Text.Text = m_number is { } number ? text.Replace("{0}", number.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal) : text;
    }

    public void SetColor(Color color) => Text?.Color = color;

    protected override void OnEnable()
    {
        if (m_languageViewModel != null) return;
        if (ServiceLocator.Find<LanguageViewModel>() is { } viewModel) Bind(viewModel);
        else SdkViewModel.onLocalisationServiceRegistered += BindLate;
    }

    protected override void OnDisable() => SdkViewModel.onLocalisationServiceRegistered -= BindLate;

    private void BindLate()
    {
        SdkViewModel.onLocalisationServiceRegistered -= BindLate;
        Bind(ServiceLocator.Get<LanguageViewModel>());
    }

    private void Bind(LanguageViewModel viewModel)
    {
        m_languageViewModel = viewModel;
        Hold(viewModel.currentLanguage.Subscribe(_ => SetText()));
    }
}
