/*
 * Chooses the object that the player can use and runs one interaction at a time. UpdateState
 * drives it: a running interaction is updated and finished, otherwise the selection is renewed.
 * TryStartInteraction hands the selected object to Start, which checks its conditions, loads the
 * clips and only then sets interaction. The clips belong to m_usedObject until ReleaseResources,
 * and Drop breaks everything off before a location is unloaded.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class InteractionManager : IInteractionManager, INearestInteractiveObjectProvider, IInitializable, IDisposable
{
    private const float REFUSAL_TIME = 3;

    /// <summary>By so much a way out must be nearer than what can be taken beside it.</summary>
    private const float WAY_OUT_BEHIND = 1;
    private const string REFUSAL_SOUND = "event:/UI/Deny";
    private const int OBSTACLE_LAYER_MASK = 1 << Layers.Wall;

    private static readonly ILog m_log = new Log<InteractionManager>();

    private readonly List<IInteractiveObject> m_interactiveObjects = [];
    private IInteractiveObject? m_interactiveObject;

    /// <summary>What the player uses, or used last: its clips are still in place, so that using it again needs no loading.</summary>
    private IInteractiveObject? m_usedObject;

    /// <summary>The object that the player couldn't use. He has said why, and doesn't repeat it while the button is held.</summary>
    private IInteractiveObject? m_refused;

    /// <summary>
    /// The player still holds the button with which he did something. Until it is released he only goes on taking things, or he would cross back
    /// where he came from, or leave beside the chest that he has just emptied.
    /// </summary>
    private bool m_isOnlyTaking;

    /// <summary>What he has only touched, such as a container: its window would open again whenever he closes it.</summary>
    private IInteractiveObject? m_touched;
    /// <summary>
    /// Set by a finish, an interruption or a refusal. While an object is selected, state then
    /// reports FINISHED_INTERACTION.
    /// </summary>
    private bool m_isFinishedInteraction;
    /// <summary>
    /// Bridges the time in which clips load and interaction is still null; state counts it as in
    /// progress, which keeps a second start out.
    /// </summary>
    private bool m_preparingForInteraction;
    /// <summary>
    /// Lets Start notice after its wait that a place was left in between.
    /// </summary>
    private int m_leftPlacesCount;
    private readonly NavPath m_path = new();
    /// <summary>
    /// The last question of CanWalkTo with its answer, so a standing player doesn't cause a new
    /// path search each time.
    /// </summary>
    private ((IInteractiveObject?, Vector3) Asked, bool IsShort) m_lastWay;

    public event Action<IInteractiveObject>? Registered;
    public event Action<IInteractiveObject>? Unregistered;
    public event Action? InteractiveObjectChanged;

    public IInteraction? interaction { get; private set; }

    public IInteractiveObject? interactiveObject
    {
        get => m_interactiveObject;
        private set
        {
            if (m_interactiveObject == value) return;
            // Stored before the event, because listeners read the property again.
            m_interactiveObject = value;
            InteractiveObjectChanged?.Invoke();
        }
    }

    public InteractionState state
    {
        get
        {
            if (interaction != null || m_preparingForInteraction) return InteractionState.INTERACTION_IN_PROGRESS;
            if (interactiveObject is not { } target) return InteractionState.NO_INTERACTIONS_AVAILABLE;
            if (m_isFinishedInteraction) return InteractionState.FINISHED_INTERACTION;
            return IsWithin(target, target.interactionStartDistance)
                ? InteractionState.CAN_START_INTERACTION
                : InteractionState.INTERACTION_AVAILABLE;
        }
    }

    public InteractionType interactionType => interactiveObject?.interactionType ?? InteractionType.NO_INTERACTION;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IPlayerNoiseGenerator playerNoiseGenerator { get; set; } = null!;
    [Dependency] private ISpeechBubblePresenter speechBubblePresenter { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private IInteractionSettingsProvider interactionSettingsProvider { get; set; } = null!;
    [Dependency] private IInteractionResourceLoader interactionResourceLoader { get; set; } = null!;
    [Dependency] private IInteractionResourceChanger interactionResourceChanger { get; set; } = null!;
    [Dependency] private IReadOnlyPlayerActionProvider readOnlyActionProvider { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize() => signalBus.Subscribe<BeforeLocationUnload>(Drop);

    public void Dispose() => signalBus.Unsubscribe<BeforeLocationUnload>(Drop);

    public bool TryStartInteraction()
    {
        // With nothing selected the kind is NO_INTERACTION, which is no taking either.
        if (m_isOnlyTaking && !interactionType.IsTaking()) return false;
        if (m_touched != null && m_touched == interactiveObject) return false;
        // Must come before state is read, or that would go on answering FINISHED_INTERACTION and
        // nothing could start again.
        m_isFinishedInteraction = false;
        if (state != InteractionState.CAN_START_INTERACTION) return false;
        // True means only that the try was made: Start may still refuse it for an unmet condition,
        // or drop it after loading.
        Start(interactiveObject!).Forget(this);
        return true;
    }

    public bool TryToInterrupt()
    {
        if (interaction == null) return true;
        if (!interaction.TryInterrupt()) return false;
        interaction = null;
        // Needs m_usedObject, which ReleaseResources clears, so the release comes last.
        m_usedObject!.InterruptInteraction();
        m_isFinishedInteraction = true;
        ReleaseResources();
        return true;
    }

    public void UpdateState()
    {
        if (interaction != null)
        {
            interaction.Update();
            // The update may itself have ended the interaction, for example by making the player leave the place.
            if (interaction is { isFinished: false }) return;
            // If Drop ran during the update, m_usedObject is gone too, and Finish would fail on
            // it.
            if (interaction != null) Finish();
        }
        // Releasing the button lifts all three blocks at once.
        if (!readOnlyActionProvider.isInteractionPressed) (m_refused, m_isOnlyTaking, m_touched) = (null, false, null);
        // Not reached while an interaction goes on, so the selection doesn't move away from the
        // object in use.
        interactiveObject = FindUsable();
        // Clips are kept only if the same object is still selected and the button is still held,
        // as when a tree is chopped again and again.
        if (interactiveObject == null || interactiveObject != m_usedObject || !readOnlyActionProvider.isInteractionPressed) ReleaseResources();
    }

    public void RegisterInteractiveObject(IInteractiveObject interactiveObject)
    {
        // A second registration raises no event, so listeners don't make a second sign for the
        // object.
        if (m_interactiveObjects.Contains(interactiveObject))
        {
            m_log.Error("Interactive object already registered: " + interactiveObject);
            return;
        }
        m_interactiveObjects.Add(interactiveObject);
        Registered?.Invoke(interactiveObject);
    }

    public void UnregisterInteractiveObject(IInteractiveObject interactiveObject)
    {
        m_interactiveObjects.Remove(interactiveObject);
        Unregistered?.Invoke(interactiveObject);
        // Cleared here, without waiting for the next UpdateState, so a removed object can't be
        // started.
        if (this.interactiveObject == interactiveObject) this.interactiveObject = null;
    }

    public bool HasInteractiveObject(IInteractiveObject interactiveObject) => m_interactiveObjects.Contains(interactiveObject);

    /// <summary>
    /// Looks at readiness and distance only; reach, walls and paths play no part.
    /// </summary>
    public IInteractiveObject? GetNearestByType(InteractionType type) => FindNearest(type);

    private async Task Start(IInteractiveObject target)
    {
        // The first unmet condition in the list supplies the message.
        if (target.interactionConditions.Find(c => !c.IsMet()) is { } unmet)
        {
            m_isFinishedInteraction = true;
            // Holding the button tries again and again; the speech and the sound come only once.
            if (m_refused == target) return;
            m_refused = target;
            speechBubblePresenter.ShowPlayerSpeechBubble(new SpeechBubbleSettings(REFUSAL_TIME, unmet.unavailableMessage));
            audioSystem.PlayOneShot(REFUSAL_SOUND, Vector3.Zero);
            return;
        }
        var settings = interactionSettingsProvider.GetInteractionSettings(target.interactionType);
        m_preparingForInteraction = true;
        var (isReady, place) = (false, m_leftPlacesCount);
        try
        {
            await LoadResources(target, settings.resourceAddress);
            // While the clips were loading, the player may have walked away or travelled.
            isReady = interactiveObject == target && place == m_leftPlacesCount;
        }
        finally
        {
            // In the finally block, as a failed load would otherwise leave state in progress for
            // good.
            m_preparingForInteraction = false;
            // Goes straight to the changer: the target isn't m_usedObject yet, so the manager's
            // own release wouldn't cover its clips.
            if (!isReady) interactionResourceChanger.ReleaseResources();
        }
        if (!isReady) return;
        playerNoiseGenerator.GenerateNoise(settings.noiseRange);
        m_usedObject = target;
        interaction = target.StartInteraction();
    }

    private async Task LoadResources(IInteractiveObject target, string? address)
    {
        var resources = await interactionResourceLoader.LoadResources(address);
        // Skipped when the same object is used again, because its clips are still in place.
        if (resources != null && m_usedObject != target) await interactionResourceChanger.LoadResources(resources);
    }

    private void Finish()
    {
        m_isFinishedInteraction = true;
        // Conditions are applied only here, so an interrupted or dropped interaction doesn't apply
        // them.
        foreach (var condition in m_usedObject!.interactionConditions) condition.Apply();
        m_isOnlyTaking = true;
        // Reads interaction, so it must stand before that is cleared. The clips stay for now;
        // UpdateState decides about them right afterwards.
        m_touched = interaction is FastInteraction ? m_usedObject : null;
        interaction = null;
    }

    private void ReleaseResources()
    {
        // Callers needn't check: without a used object nothing happens.
        if (m_usedObject == null) return;
        m_usedObject = null;
        interactionResourceChanger.ReleaseResources();
        playerView.HideTemporaryWeapon();
    }

    private void Drop()
    {
        // Makes a Start that is still loading give up when it resumes.
        m_leftPlacesCount++;
        interaction?.Abort();
        interaction = null;
        ReleaseResources();
    }

    /// <summary>Only the nearest one counts: if it can't be reached, nothing is offered.</summary>
    private IInteractiveObject? FindUsable()
    {
        var nearest = FindNearest(null);
        if (nearest == null || !IsWithin(nearest, nearest.interactionAvailableDistance)) return null;
        // A path is sought only if no wall stands in between.
        return !IsBehindWall(nearest.pos) && CanWalkTo(nearest) ? nearest : null;
    }

    private IInteractiveObject? FindNearest(InteractionType? type)
    {
        var (nearest, best) = ((IInteractiveObject?)null, float.MaxValue);
        foreach (var candidate in m_interactiveObjects)
        {
            if (type != null && candidate.interactionType != type || !candidate.isReadyForInteract) continue;
            // A ladder at 2 counts as 3 and loses to a sack at 2.5, but wins against one at 3.5.
            var distance = Vector3.Distance(candidate.pos, playerView.pos) + (candidate.interactionType.IsWayOut() ? WAY_OUT_BEHIND : 0);
            // At equal distance the one registered earlier stays.
            if (distance < best) (nearest, best) = (candidate, distance);
        }
        return nearest;
    }

    private bool IsWithin(IInteractiveObject target, float distance) =>
        Vector3.DistanceSquared(target.pos, playerView.pos) <= distance * distance;

    /// <summary>
    /// Whether the player can walk to the object without leaving its reach. Not so for a sack behind a fence, which he would have to go
    /// round.
    /// </summary>
    private bool CanWalkTo(IInteractiveObject target)
    {
        // Close enough to start, so no path is needed.
        if (IsWithin(target, target.interactionStartDistance)) return true;
        var asked = (target, playerView.pos);
        if (m_lastWay.Asked == asked) return m_lastWay.IsShort;
        var reach = target.interactionAvailableDistance;
        // Three things must hold: a path exists, no corner of it lies outside the reach, and its
        // end is near enough to start. With a reach of 3, squared distances up to 9.01 pass, which
        // leaves room for rounding. A path without corners fails the last test.
        var isShort = Navigation.FindPath(playerView.pos, target.pos, m_path)
            && m_path.Corners.All(c => Vector3.DistanceSquared(c, target.pos) <= reach * reach + 0.01f)
            && m_path.Corners is [.., var end] && Vector3.Distance(end, target.pos) <= target.interactionStartDistance;
        m_lastWay = (asked, isShort);
        return isShort;
    }

    private bool IsBehindWall(Vector3 point)
    {
        var way = point - playerView.pos;
        // The ray ends at the object, so a wall beyond it doesn't count.
        return Physics.Raycast(playerView.pos, way, way.Length(), OBSTACLE_LAYER_MASK);
    }
}
