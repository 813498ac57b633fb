using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>Fills up as the generator does, and opens it.</summary>
public sealed class GeneratorButtonView : Component
{
    [Authored] private Windows m_generatorWindowKey = Windows.GENERATOR_POPUP;
    [Authored] private Controllers m_generatorControllerKey = Controllers.POPUPS_CONTROLLER;
    [Authored] private Button m_openGeneratorButton = null!;
    [Authored] private Label m_timerTextField = null!;
    [Authored(Meaning = "How full it is")] private Image m_progressFiller = null!;
    [Authored(Meaning = "Shines the more, the fuller it is")] private Image m_flareImage = null!;
    [Authored(Meaning = "Shown when it is full")] private SceneObject m_filledFullFlareAnimator = null!;
    [Authored(Meaning = "Grey while there is no generator")] private List<Image> m_imagesToGreyScale = [];
    [Authored] private Material? m_greyScaleMaterial;
    [Authored(Meaning = "Says why there is none")] private SceneObject? m_tooltipButton;

    private static GeneratorViewModel m_generatorViewModel => ServiceLocator.Get<GeneratorViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();

    protected override void OnWake()
    {
        var popups = ServiceLocator.Get<PopupViewModel>();
        m_openGeneratorButton.Clicked.Add(() => popups.openGeneratorPopupCommand.Execute(new OpenWindowData(m_generatorWindowKey,
            m_generatorControllerKey)));
        Hold(m_generatorViewModel.generatorModel.Subscribe(UpdateGeneratorInfo));
        Hold(m_applicationViewModel.currentTime.Subscribe(_ => ShowTime(m_generatorViewModel.generatorModel.CurrentValue)));
    }

    private void UpdateGeneratorInfo(GeneratorModel generator)
    {
        var (isEnabled, isActive) = (generator.enabled == true, generator.isActive == true);
        m_openGeneratorButton.Interactable = isEnabled;
        m_progressFiller.Object.SetActive(isEnabled);
        m_timerTextField.Object.SetActive(isEnabled && isActive);
        m_flareImage.Object.SetActive(isEnabled && isActive);
        m_filledFullFlareAnimator.SetActive(isEnabled && !isActive);
        m_tooltipButton?.SetActive(!isEnabled);
        foreach (var image in m_imagesToGreyScale) image.Material = isEnabled ? null : m_greyScaleMaterial;
        ShowTime(generator);
    }

    private void ShowTime(GeneratorModel generator)
    {
        if (generator.enabled != true) return;
        var (now, start, end) = (m_applicationViewModel.currentTime.CurrentValue, generator.startTime ?? 0, generator.finishTime ?? 0);
        m_timerTextField.Text = Countdown.Hours(end - now);
        var fill = generator.isActive != true || end <= start ? 1 : Math.Clamp((now - start) / (float)(end - start), 0, 1);
        m_progressFiller.FillAmount = fill;
        m_flareImage.Color = m_flareImage.Color.WithAlpha(fill);
    }
}
