/*
 * Builds a support report from a model filled with six secrets and searches its serialized text
 * for them. The test class serves as the log storage itself, so the one logged error is known
 * beforehand.
 */
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Quarry.Meta.Tests.Core;

public class SupportReportTests : ILogStorage
{
    [Fact]
    public async Task Support_sees_settings_and_errors_but_nothing_that_opens_the_account()
    {
        var model = Hub.CreateModel();
        model.ApplyTokens("secret1", "secret2", "secret3");
        (model.googleToken.Value, model.appleToken.Value, model.inviteCode.Value) = ("secret4", "secret5", "secret6");
        model.locale.Value = "Polish";
        var report = await SupportReport.Build(new("host", "1.2", this, null!, null!, new ModelSetupDataHelper(model, model)));
        var text = JsonStaticProxy.SerializeObject(report)!;
        Assert.Contains("Polish", text);
        Assert.Contains("It broke", text);
        Assert.DoesNotContain("secret", text);
        // Splitting gives one piece more than there are matches, so seven pieces mean that each of
        // the six secrets was replaced once.
        Assert.Equal(6, text.Split("hided from support").Length - 1);
        // Protected texts can only be read on this machine, so the support could do nothing with them.
        Assert.DoesNotContain("protected:", text);
        // Hiding must work on the report alone, as the model still needs its tokens afterwards.
        Assert.Equal("secret2", model.mainToken.Value);
    }

    Task<List<string>> ILogStorage.GetLastLogsAsync() => Task.FromResult<List<string>>(["It broke"]);
}
