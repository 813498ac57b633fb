/*
 * Takes a chest from spawning to opening, closing or skipping. Spawn, Open, Close and Skip all go
 * through ChangeState, which records the state, stops the particles of every state and starts the
 * effects and the animator trigger of the new one. Clips report back through the authored actions,
 * which raise the events for other objects. The end of the spawn clip also leads to IDLE, the
 * state in which the finger may turn the chest. From OnDisable until the delay of the next spawn
 * is over the chest has no size.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.Services.Scene3D;

public enum ChestState
{
    SPAWN,
    IDLE,
    OPENING,
    STOP,
    SKIP,
}

/// <summary>
/// A chest that the player can look at, turn and open. Its animator stands on the same object, so that clips can call the
/// operations at the end.
/// </summary>
public class BaseGachaChestView : Component
{
    [Authored(Meaning = "The name by which configs choose it")] private string m_key = "";
    [Authored(Meaning = "What turns with the finger; nothing of it is seen before the chest was spawned")] private Transform m_objToMove = null!;
    [Authored(Meaning = "Degrees up and round for a finger's way across the whole screen")] private Vector2 m_rotationLimit = new(30, 120);
    [Authored(Meaning = "Knows the triggers Spawn, Open, Close and Skip")] private Animator m_animator = null!;
    [Authored(Meaning = "Sounds that clips may ask for")] private List<AudioMeta> m_audioSources = [];
    [Authored(Meaning = "Seconds after which a spawned chest can be seen")] private float m_delay = 0.1f;
    [Authored] private ParticleData m_spawnParticles = new();
    [Authored] private ParticleData m_idleParticles = new();
    [Authored] private ParticleData m_openingParticles = new();
    [Authored] private ParticleData m_closeParticles = new();
    [Authored] private ParticleData m_skipParticles = new();

    [Authored(Meaning = "What other objects do at moments that clips name")] private List<ChestEvent> m_customEvents = [];

    /// <summary>
    /// The pose found on waking, to which RotateChest adds its angles, so that turns don't add up
    /// from call to call.
    /// </summary>
    private Vector3 m_startAngle;

    public string key => m_key;

    public Transform objToMove => m_objToMove;

    public ChestState currentState { get; private set; }

    [Authored] public AuthoredEvents m_onChestSpawned { get; private set; } = new();

    [Authored] public AuthoredEvents m_onChestOpened { get; private set; } = new();

    /// <summary>The cards may come.</summary>
    [Authored] public AuthoredEvents m_onStartCardSpawnAnimation { get; private set; } = new();

    [Authored] public AuthoredEvents m_onChestClosed { get; private set; } = new();

    private ParticleData[] allParticles => [m_spawnParticles, m_idleParticles, m_openingParticles, m_closeParticles, m_skipParticles];

    public void Spawn() => ChangeState(ChestState.SPAWN).Forget(this);

    public void Open() => ChangeState(ChestState.OPENING).Forget(this);

    public void Close() => ChangeState(ChestState.STOP).Forget(this);

    public void Skip() => ChangeState(ChestState.SKIP).Forget(this);

    /// <summary>
    /// The state changes before the first wait, so currentState is already the new one when a call
    /// returns its task. A state whose guard fails is still recorded and still stops the particles;
    /// it merely starts nothing.
    /// </summary>
    public virtual async Task ChangeState(ChestState state)
    {
        var previous = currentState;
        currentState = state;
        foreach (var effects in allParticles) effects.Stop();
        switch (state)
        {
            case ChestState.SPAWN:
                m_spawnParticles.Play();
                // Forced, because the state is SPAWN by now and RotateChest would refuse. The
                // offset of zero takes back what the finger did to an earlier showing.
                RotateChest(Vector2.Zero, force: true);
                m_animator.SetTrigger("Spawn");
                // The first pose of the clip must be there before the chest is.
                await Wait.RealSeconds(m_delay, this);
                m_objToMove.LocalScale = Vector3.One;
                break;
            // Only the end of a spawn starts the idle effects; IDLE after any other state plays
            // nothing.
            case ChestState.IDLE when previous == ChestState.SPAWN:
                m_idleParticles.Play();
                break;
            case ChestState.OPENING:
                m_openingParticles.Play();
                RotateChest(Vector2.Zero, force: true);
                m_animator.SetTrigger("Open");
                break;
            // Closing twice in a row would otherwise set the trigger again and play the effects
            // anew.
            case ChestState.STOP when previous != ChestState.STOP:
                m_closeParticles.Play();
                m_animator.SetTrigger("Close");
                break;
            case ChestState.SKIP:
                m_skipParticles.Play();
                m_animator.SetTrigger("Skip");
                break;
        }
    }

    /// <param name="offset">The finger's way, in shares of the screen.</param>
    /// <param name="force">Also while the chest is busy.</param>
    public void RotateChest(Vector2 offset, bool force = false)
    {
        if (currentState != ChestState.IDLE && !force) return;
        // Counted from the start angle, not from the present one. With limits of 30 and 120, an
        // offset of (0.5, 0.25) gives 7.5 degrees less pitch and 60 degrees more yaw.
        m_objToMove.EulerAngles = new Vector3(m_startAngle.X - offset.Y * m_rotationLimit.X, m_startAngle.Y + offset.X * m_rotationLimit.Y, 0);
    }

    [AuthoredAction]
    public void SpawnEndedAnimationEvent()
    {
        // Listeners run before the change, so they still see SPAWN as the current state.
        m_onChestSpawned.Invoke();
        ChangeState(ChestState.IDLE).Forget(this);
    }

    [AuthoredAction]
    public void StartSpawningCardAnimationEvent() => m_onStartCardSpawnAnimation.Invoke();

    [AuthoredAction]
    public void OpeningEndedAnimationEvent() => m_onChestOpened.Invoke();

    [AuthoredAction]
    public void ClosingEndedAnimationEvent() => m_onChestClosed.Invoke();

    [AuthoredAction]
    public void PlaySoundEvent(string name) => m_audioSources.Find(s => s.eventName == name)?.Play();

    [AuthoredAction]
    public void CustomEventHandler(string key)
    {
        // Several entries may share a key; all of them fire, in list order. An unknown key does
        // nothing.
        foreach (var handler in m_customEvents.Where(e => e.m_key == key)) handler.m_event.Invoke();
    }

    protected override void OnWake() => m_startAngle = m_objToMove.EulerAngles;

    /// <summary>
    /// Size zero hides the chest without switching it off, so that the animator can take its first
    /// pose before ChangeState shows it.
    /// </summary>
    protected override void OnDisable() => m_objToMove.LocalScale = Vector3.Zero;
}

/// <summary>A moment in a chest's clips, by a name of its own.</summary>
public sealed class ChestEvent : IAuthoredRecord
{
    [Authored] public string m_key { get; set; } = "";

    [Authored] public AuthoredEvents m_event { get; set; } = new();
}
