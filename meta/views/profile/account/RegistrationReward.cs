using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>What registering brings, as the configs promise it.</summary>
internal static class RegistrationReward
{
    private const string OCCASION = "registration";

    /// <param name="sender">Who shows it, for the log.</param>
    public static List<RewardPosition>? FindPositions(IConfigService configs, string sender)
    {
        if (configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings)
        {
            return Fail("Cant find game settings configs with name gameSettings");
        }
        if (!settings.gameRewards.TryGetValue(OCCASION, out var id)) return Fail("Cant find reward key registration at game settings config");
        if (string.IsNullOrEmpty(id)) return Fail("Cant find reward value registration at game settings config");
        return configs.FindRewardPositions(id, sender);

        List<RewardPosition>? Fail(string message)
        {
            LogService.LogError(message, sender);
            return null;
        }
    }
}
