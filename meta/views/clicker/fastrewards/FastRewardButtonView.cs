using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>Opens the fast rewards, once the player has a generator.</summary>
public sealed class FastRewardButtonView : Component
{
    [Authored] private Windows m_fastRewardWindowKey = Windows.FAST_REWARD_POPUP;
    [Authored] private Controllers m_fastRewardControllerKey = Controllers.POPUPS_CONTROLLER;
    [Authored] private Button m_openFastRewardButton = null!;
    [Authored(Meaning = "Grey while there is no generator")] private List<Image> m_imagesToGreyScale = [];
    [Authored] private Material? m_greyScaleMaterial;
    [Authored(Meaning = "Says why there is none")] private SceneObject? m_tooltipButton;

    protected override void OnWake()
    {
        Hold(ServiceLocator.Get<GeneratorViewModel>().generatorModel.Subscribe(generator => ShowAvailability(generator.enabled == true)));
        m_openFastRewardButton.Clicked.Add(Open);
    }

    private void ShowAvailability(bool isAvailable)
    {
        m_openFastRewardButton.Interactable = isAvailable;
        m_tooltipButton?.SetActive(!isAvailable);
        foreach (var image in m_imagesToGreyScale) image.Material = isAvailable ? null : m_greyScaleMaterial;
    }

    private void Open()
    {
        var window = ServiceLocator.Get<IUIService>().GetController(m_fastRewardControllerKey)?.GetWindow(m_fastRewardWindowKey);
        if (window is { state: not WindowState.OPEN })
            ServiceLocator.Get<PopupViewModel>().openFastRewardPopupCommand.Execute(new OpenWindowData(m_fastRewardWindowKey,
                m_fastRewardControllerKey));
    }
}
