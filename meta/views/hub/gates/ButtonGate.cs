using Ambervale.Lodestar.Services;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>What the game settings say of a button, now and after each complete update of the configs.</summary>
internal static class ButtonGate
{
    public static IDisposable Observe(string id, Action<ButtonSettings?> changed)
    {
        var configs = ServiceLocator.Get<IConfigService>();
        return configs.isAllConfigsLoaded.Select(_ => Unit.Default).Merge(configs.onConfigsUpdated)
            .Where(_ => configs.isAllConfigsLoaded.CurrentValue)
            .Subscribe(_ => changed(configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.buttonSettings?.Find(s => s.id == id)));
    }
}
