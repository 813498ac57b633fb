/*
 * Finds the text for an id in the current language, and carries out switches of that language.
 * Switch sends the choice to the server, and an accepted answer is applied to the model; whatever
 * model.locale then emits goes to ChooseLocale. That method picks the name of the text config,
 * publishes the language through the model and raises onLanguageSwitched. Links and texts are
 * looked up in the config service first and in LocalesConstants after that.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// The hub's language is the account's: a switch is sent to the server, and its answer changes the texts. Until configs
/// are there, a few built-in texts must do.
/// </summary>
public sealed class LanguageViewModel : ViewModel, ILocalizationService
{
    private readonly IConfigService m_configService;
    private readonly ICommandFactory m_commandFactory;
    private readonly ICommandHandler m_commandHandler;
    /// <summary>
    /// The name of the config that holds the texts, not of the language. It is null until
    /// ChooseLocale has found a link, and once set it is only replaced by another name.
    /// </summary>
    private string? m_currentLocaleName;

    public LanguageViewModel(IModel model, IConfigService configService, ICommandFactory commandFactory, ICommandHandler commandHandler) : base(model)
    {
        m_configService = configService;
        m_commandFactory = commandFactory;
        m_commandHandler = commandHandler;
        // Repeats of the same language are filtered out, so the one sent below on a config update
        // doesn't reach currentLanguage.
        currentLanguage = model.language.DistinctUntilChanged().ToReadOnlyReactiveProperty(model.language.Value);
        switchLanguage.Subscribe(Switch);
        model.locale.Subscribe(ChooseLocale);
        // Emits the unchanged language again, so that whoever follows model.language directly can
        // read the texts anew. GetStringById asks for the config at each call and so uses the new
        // one.
        configService.onConfigsUpdated.Subscribe(_ => model.language.OnNext(model.language.Value));
    }

    public ReadOnlyReactiveProperty<SystemLanguage> currentLanguage { get; }

    /// <summary>The language that the player chose last, if the server refused it; otherwise null.</summary>
    public SystemLanguage? refusedLanguage { get; private set; }

    public Command<SystemLanguage> switchLanguage { get; } = new();

    public Command onLanguageSwitched { get; } = new();

    public Command onLanguageSwitchError { get; } = new();

    /// <summary>
    /// Never returns null: an empty id gives an empty text, and where the locale, its config or the
    /// entry is missing, the id itself comes back.
    /// </summary>
    public string GetStringById(string? id)
    {
        if (string.IsNullOrEmpty(id)) return "";
        if (m_currentLocaleName == null)
        {
            LogError("Language not selected yet");
            return id;
        }
        if (FindTexts(m_currentLocaleName) is not { } texts) return id;
        if (texts.locales?.TryGetValue(id, out var text) == true) return text;
        LogError($"Cant find string value with id {id} in config {m_currentLocaleName}");
        return id;
    }

    /// <summary>
    /// Null only if neither the loaded configs nor the built-in ones know the name.
    /// </summary>
    private LocaleConfig? FindTexts(string localeName)
    {
        if (m_configService.GetConfig<LocaleConfig>(localeName) is { } config) return config;
        LogMissing($"Cant find config {localeName}. Locale will be chosen from local constants config");
        if (LocalesConstants.LocalLocaleConfigs.TryGetValue(localeName, out var local)) return local;
        LogError($"Cant find config {localeName} in local constants config");
        return null;
    }

    private void ChooseLocale(string? accountLocale)
    {
        // An account without a locale is treated as an English one.
        var name = string.IsNullOrEmpty(accountLocale) ? nameof(SystemLanguage.English) : accountLocale;
        // The name must match in case as well: English is accepted, english is not.
        if (!Enum.TryParse<SystemLanguage>(name, out var wanted))
        {
            LogWarning($"Cant find {name} in config. Locale will not be switched");
            ReportError();
            return;
        }
        // In order of preference. If the wanted language has no link but
        // LodestarAPI.systemLanguage has one, the latter is used, and English is tried last.
        SystemLanguage[] choices = [wanted, LodestarAPI.systemLanguage, SystemLanguage.English];
        var links = GetLinks();
        foreach (var language in choices)
        {
            if (!links.TryGetValue(language.ToString(), out var localeName) || string.IsNullOrEmpty(localeName)) continue;
            // Set before the language is published, because subscribers may ask for texts at once
            // and must get those of the new language.
            m_currentLocaleName = localeName;
            // Publishes the language that was found, which may differ from the one the account
            // asked for.
            model.language.OnNext(language);
            onLanguageSwitched.Execute();
            return;
        }
        LogError($"Cant find {choices[0]}, {choices[1]} and {choices[2]} locales in config");
        ReportError();
    }

    /// <summary>
    /// Maps the name of a language to the name of its text config.
    /// </summary>
    private Dictionary<string, string> GetLinks()
    {
        if (m_configService.GetConfig<LocalizationSettingsConfig>(ConfigsNames.LOCALIZATION_SETTINGS)?.links is { } links) return links;
        LogMissing("Cant find localizationSettings config. Locale will be chosen from local constants config");
        return LocalesConstants.LocalSettingsConfig.links;
    }

    private void Switch(SystemLanguage language)
    {
        refusedLanguage = null;
        // The same language needs no request, but the caller still gets its signal. Before any
        // locale was chosen, the request is sent even for the same language.
        if (m_currentLocaleName != null && language == model.language.Value) onLanguageSwitched.Execute();
        else m_commandHandler.HandleCommand(m_commandFactory.CreateSetLocaleCommand(language.ToString()),
            answer => OnSetLanguageCommandHandled(answer, language));
    }

    private void OnSetLanguageCommandHandled(BaseMetaCommand answer, SystemLanguage language)
    {
        if (answer.Succeeded("Can`t set language, because of error: ", out SetLocaleCommand? command, out var message))
        {
            model.ApplyAccountInfo(command.response.model);
            return;
        }
        LogError(message);
        // Must be set before ReportError, whose listeners may read it.
        refusedLanguage = language;
        ReportError();
    }

    /// <summary>
    /// The general signal goes first and the error second, so a listener of both hears of the
    /// failure last.
    /// </summary>
    private void ReportError()
    {
        onLanguageSwitched.Execute();
        onLanguageSwitchError.Execute();
    }

    private static void LogError(string message) => LogService.LogError(message, nameof(LanguageViewModel));

    /// <summary>Logs that a text is missing, but not before the first configs have come, when all are.</summary>
    private void LogMissing(string message)
    {
        if (m_configService.isAllConfigsLoaded.CurrentValue) LogWarning(message);
        else LogService.LogMessage(message, nameof(LanguageViewModel));
    }

    private static void LogWarning(string message) => LogService.LogWarning(message, nameof(LanguageViewModel));
}
