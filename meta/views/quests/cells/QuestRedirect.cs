using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.GachasViews;
using Ambervale.Lodestar.MVVM.Views.GamesViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>Leads the player to where a quest is done: a window of the hub, the game that shows it, or another game.</summary>
/// <param name="goToHost">The quest belongs to the game that shows the hub, or nobody knows where it is done.</param>
/// <param name="leaveForWindow">The quest is done in a window of the hub, which opens next.</param>
internal sealed class QuestRedirect(Action goToHost, Action leaveForWindow)
{
    private readonly GameLink m_link = new();

    public void Go(QuestConfig quest, RedirectData? target)
    {
        if (quest.gameId == ServiceLocator.Get<ApplicationViewModel>().gameId.CurrentValue) goToHost();
        else if (quest.gameId != QuestConstants.SELF_GAME_ID) OpenGame(quest.gameId);
        else if (target is null or { controller: Controllers.NONE } or { window: Windows.NONE }) goToHost();
        else if (IsAllowed(target))
        {
            leaveForWindow();
            Open(target);
        }
    }

    /// <summary>An answer that comes later leads nowhere.</summary>
    public void Cancel() => m_link.Cancel();

    private void OpenGame(string gameId)
    {
        if (ServiceLocator.Get<IConfigService>().FindGame(gameId) is { } game) m_link.Open(game);
        else LogService.LogError("Cant open deeplink cos cant find game ui config with id " + gameId, nameof(BaseQuestView));
    }

    private static bool IsAllowed(RedirectData target)
    {
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        var settings = RedirectSettingsConstants.settings.FirstOrDefault(s => s.m_controller == target.controller && s.m_window == target.window);
        return settings == null || settings.m_requiredTutorials.All(tutorials.IsFinished);
    }

    private static void Open(RedirectData target)
    {
        var isStranger = ServiceLocator.Get<ProfileViewModel>().registrationStatus.CurrentValue == RegistrationStatus.NOT_REGISTERED;
        var window = target.window == Windows.PROFILE_SCREEN && isStranger ? Windows.LOGIN_SCREEN : target.window;
        var ui = ServiceLocator.Get<IUIService>();
        if (ui.GetCurrentWindow()?.key != window) ui.Open(target.controller, window);
        if (window == Windows.GACHA_SCREEN) OpenableGacha.ChooseIfNeeded();
    }
}
