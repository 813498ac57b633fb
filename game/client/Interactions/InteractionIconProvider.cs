/*
 * Finds the picture for a kind of interaction in an authored list. The list becomes a dictionary
 * at the first request and is not read again.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

public sealed class InteractionIconProvider : Component, IInteractionIconProvider
{
    private static readonly ILog m_log = new Log<InteractionIconProvider>();

    [Authored] private List<InteractionIcon> m_icons = [];
    [Authored(Meaning = "For kinds without a picture")] private Sprite m_spriteNotFound = null!;

    private Dictionary<InteractionType, Sprite?>? m_sprites;

    public Sprite? GetInteractionSprite(InteractionType type)
    {
        m_sprites ??= CollectSprites();
        // A kind that is listed without a picture counts as found and gives null; only an unlisted
        // kind is logged and gets the substitute.
        if (m_sprites.TryGetValue(type, out var sprite)) return sprite;
        m_log.Error($"Sprite not found for interaction {type}!", this);
        return m_spriteNotFound;
    }

    protected override void OnWake() => this.CheckNotNull(m_spriteNotFound);

    private Dictionary<InteractionType, Sprite?> CollectSprites()
    {
        var sprites = new Dictionary<InteractionType, Sprite?>();
        foreach (var icon in m_icons)
        {
            // The first entry of a kind wins, and later ones are only logged.
            if (!sprites.TryAdd(icon.InteractionType, icon.Sprite)) m_log.Error($"Sprite for {icon.InteractionType} already registered!", this);
        }
        return sprites;
    }

    public sealed class InteractionIcon : IAuthoredRecord
    {
        [Authored] public Sprite? Sprite { get; set; }

        [Authored] public InteractionType InteractionType { get; set; }
    }
}
