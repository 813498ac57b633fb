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

    private Label? m_text;
    private LanguageViewModel? m_languageViewModel;

    public string? localeKey => m_initLocalisationKey;

    private Label? Text => m_text ??= GetComponent<Label>();

    public void SetKey(string? key)
    {
        m_initLocalisationKey = key;
        SetText();
    }

    public void SetText()
    {
        if (m_languageViewModel != null && Text != null) Text.Text = m_languageViewModel.GetStringById(m_initLocalisationKey);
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
