using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

public sealed class GeneratorInfoButtonView : Component
{
    [Authored] private Button m_infoButton = null!;
    [Authored] private Controllers m_infoController = Controllers.POPUPS_CONTROLLER;
    [Authored] private Windows m_infoWindow = Windows.GENERATOR_INFO_POPUP;

    protected override void OnWake() =>
        m_infoButton.Clicked.Add(() => ServiceLocator.Get<PopupViewModel>()
            .openGeneratorInfoPopupCommand.Execute(new OpenWindowData(m_infoWindow, m_infoController)));
}
