using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Meta.Tests.Core;
using Quarry.Meta.Tests.Screens;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class PopupViewModelTests
{
    [Theory]
    [InlineData(false, null, ErrorType.CONNECTION_PROBLEMS)]
    [InlineData(true, null, ErrorType.UNKNOWN)]
    [InlineData(false, ErrorType.MAINTENANCE, ErrorType.MAINTENANCE)]
    public void A_popup_says_why_a_call_failed(bool isProcessed, ErrorType? status, ErrorType expected)
    {
        var model = Hub.CreateModel();
        using var windows = new WindowTree();
        var popups = new PopupViewModel(model, windows.Service, new NoConfigs());
        var shown = new List<ErrorType>();
        popups.showErrorPopupCommand.Subscribe(shown.Add);
        popups.ShowErrorCommandPopup(new SetLocaleCommand(new()) { commandProcessSuccess = isProcessed, metaErrorStatus = status });
        popups.ShowErrorCommandPopup(null);
        Assert.Equal([expected, ErrorType.UNKNOWN], shown);
    }

    [Fact]
    public void A_window_without_its_popup_stays_closed()
    {
        var model = Hub.CreateModel();
        using var windows = new WindowTree();
        var popups = new PopupViewModel(model, windows.Service, new NoConfigs());
        model.isMetaOpened.Value = true;
        popups.showRewardPopupCommand.Execute(new RewardPopupData());
        popups.showExitPopupCommand.Execute();
        Assert.DoesNotContain("Reward", windows.Shown);
        Assert.Equal(["No popup component on object", "EXIT_POPUP not BaseWindow"], windows.Warnings);
    }
}
