/*
 * Looks up the settings of an interaction type in a dictionary that Initialize fills from the game
 * settings, so Initialize has to run before the first lookup.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class InteractionSettingsProvider : IInteractionSettingsProvider, IInitializable
{
    private static readonly ILog m_log = new Log<InteractionSettingsProvider>();

    private readonly Dictionary<InteractionType, InteractionSettings> m_interactionSettings = [];

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    public void Initialize()
    {
        foreach (var settings in gameSettings.interactionSettings)
        {
            // The first entry of a type wins; a later one with the same type is logged and
            // dropped.
            if (!m_interactionSettings.TryAdd(settings.interactionType, settings))
            {
                m_log.Error($"Interaction type {settings.interactionType} is already exist in dict");
            }
        }
    }

    public InteractionSettings GetInteractionSettings(InteractionType type)
    {
        if (m_interactionSettings.TryGetValue(type, out var settings)) return settings;
        m_log.Error($"Can't find interaction settings for type {type}");
        // An unknown type is logged and answered with the default value, not with an exception.
        return default;
    }
}
