/*
 * Builds a lookup from chance type to sprite out of the authored records. It is filled once on
 * waking and only read afterwards, so a lookup before that finds nothing.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>What the button of each kind of chance shows.</summary>
public sealed class QteIconProvider : Component, IQteIconProvider
{
    private static readonly ILog m_log = new Log<QteIconProvider>();

    [Authored] private List<QteIcon> m_qteIcons = [];

    private readonly Dictionary<QteType, Sprite?> m_sprites = [];

    public Sprite? GetQteSprite(QteType type)
    {
        // A type registered with a null sprite gives null without an error; only an unregistered
        // type is logged.
        if (m_sprites.TryGetValue(type, out var sprite)) return sprite;
        m_log.Error($"Sprite not found for qte {type}!");
        return null;
    }

    protected override void OnWake()
    {
        this.CheckAny(m_qteIcons);
        foreach (var icon in m_qteIcons)
        {
            // The first record of a type wins, a later one is only logged.
            if (!m_sprites.TryAdd(icon.qteType, icon.sprite)) m_log.Error($"Sprite for {icon.qteType} already registered!");
        }
    }
}

public sealed class QteIcon : IAuthoredRecord
{
    [Authored] public QteType qteType { get; private set; }
    [Authored] public Sprite? sprite { get; private set; }
}
