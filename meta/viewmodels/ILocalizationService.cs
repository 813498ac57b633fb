using Quarry.Engine;
using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The hub's texts in the player's language.</summary>
public interface ILocalizationService
{
    /// <summary>The id itself where there is no text.</summary>
    string GetStringById(string? id);

    Command<SystemLanguage> switchLanguage { get; }

    /// <summary>A switch was dealt with, successfully or not.</summary>
    Command onLanguageSwitched { get; }

    Command onLanguageSwitchError { get; }
}
