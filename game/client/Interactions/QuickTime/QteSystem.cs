/*
 * Keeps the registered chances and, while active, asks each of them in every frame whether it can
 * start. One that can is started and then handed to the panel as a button. Activating and
 * deactivating also opens and closes that panel.
 */
namespace AV.Q4.Client.Core;

/// <summary>While the player can't leave his place, it offers him the chances of this place as their moments come.</summary>
public sealed class QteSystem : KeelBehaviour, IQteSystem
{
    private static readonly ILog m_log = new Log<QteSystem>();

    private readonly List<IQte> m_quickTimeEvents = [];

    public bool isActive { get; private set; }

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    /// <summary>
    /// Searched for on first use and then kept; a null result isn't kept, so the next use searches
    /// again.
    /// </summary>
    private QtePanel? m_qtePanel => field ??= windowManager.FindWindow<QtePanel>();

    public void RegisterQte(IQte qte)
    {
        if (m_quickTimeEvents.Contains(qte)) m_log.Error($"QTE {qte} already registered");
        else m_quickTimeEvents.Add(qte);
    }

    public void UnregisterQte(IQte qte)
    {
        if (!m_quickTimeEvents.Remove(qte)) m_log.Error($"QTE {qte} is not registered");
    }

    public void ActivateSystem()
    {
        isActive = true;
        m_qtePanel?.OpenNow();
    }

    public void DeactivateSystem()
    {
        isActive = false;
        m_qtePanel?.CloseNow();
    }

    protected override void OnUpdate()
    {
        if (!isActive) return;
        // Startup and ShowButton must not register or unregister a chance, as changing the list
        // breaks its enumeration.
        foreach (var qte in m_quickTimeEvents)
        {
            if (!qte.canStartup) continue;
            qte.Startup();
            m_qtePanel?.ShowButton(qte);
        }
    }
}
