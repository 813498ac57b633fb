using System.Numerics;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Triggers;

/// <summary>Notices every now and then whether the player is somewhere.</summary>
public abstract class BaseTrigger : KeelBehaviour
{
    [Authored(Meaning = "Seconds between looks, also while the game stands still")] private float m_updateEvery = 0.5f;
    [Authored(Meaning = "From this object's place to the middle")] private Vector3 m_center;
    [Authored] private AuthoredEvents m_onTriggerEnter = new();
    [Authored] private AuthoredEvents m_onTriggerExit = new();

    private float m_updateTimer;
    private bool m_isPlayerHere;

    public event Action? TriggerEnter;
    public event Action? TriggerExit;

    public bool isPlayerInside { get; private set; }

    protected Vector3 center => m_center;

    [Dependency] protected IPlayerView playerView { get; private set; } = null!;
    [Dependency] protected ICombat combat { get; private set; } = null!;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public abstract bool IsInside(Vector3 position);

    public void UpdateTrigger()
    {
        // While a place is being set up the player still stands where he stood in the last one.
        if (!m_isPlayerHere) return;
        if (IsPlayerInside())
        {
            if (!isPlayerInside)
            {
                isPlayerInside = true;
                OnPlayerEntered();
                m_onTriggerEnter.Invoke();
                TriggerEnter?.Invoke();
            }
            OnPlayerStay();
        }
        else if (isPlayerInside)
        {
            isPlayerInside = false;
            OnPlayerExit();
            m_onTriggerExit.Invoke();
            TriggerExit?.Invoke();
        }
    }

    /// <summary>For what happens only once in a visit.</summary>
    [AuthoredAction]
    public void SwitchOff() => Enabled = false;

    protected virtual bool IsPlayerInside() => IsInside(playerView.pos);

    protected virtual void OnPlayerEntered() { }

    protected virtual void OnPlayerStay() { }

    protected virtual void OnPlayerExit() { }

    protected override void OnCreated()
    {
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        // Whatever is switched on in the middle of a visit has missed that signal.
        if (combat.player is { } player && combat.characters.Contains(player)) m_isPlayerHere = true;
    }

    protected override void OnUpdate()
    {
        m_updateTimer -= Time.UnscaledDelta;
        if (m_updateTimer > 0) return;
        m_updateTimer = m_updateEvery;
        UpdateTrigger();
    }

    protected override void OnDestroy() => signalBus?.Unsubscribe<LocationInitialized>(OnLocationInitialized);

    private void OnLocationInitialized() => WaitForPlayer().Forget(this);

    private async Task WaitForPlayer()
    {
        await Wait.Frame(this);
        m_isPlayerHere = true;
    }
}

/// <summary>A box that can be turned.</summary>
public class BoxTrigger : BaseTrigger
{
    [Authored(Meaning = "Grows with the object's scale")] private Vector3 m_size = Vector3.One;
    [Authored(Meaning = "Degrees, in addition to the object's own")] private Vector3 m_rotationOverride;

    /// <summary>Whether a point lies in the box or on its faces. The offset of the box's middle turns with the box.</summary>
    public override bool IsInside(Vector3 position)
    {
        var rotation = Transform.Rotation * Rotations.Euler(m_rotationOverride.X, m_rotationOverride.Y, m_rotationOverride.Z);
        var seen = Vector3.Transform(position - Transform.Position, Quaternion.Conjugate(rotation));
        var distance = Vector3.Abs(seen - center * Transform.WorldScale);
        var reach = Vector3.Abs(m_size * Transform.WorldScale) / 2;
        return distance.X <= reach.X && distance.Y <= reach.Y && distance.Z <= reach.Z;
    }
}
