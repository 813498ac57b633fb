using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Signals;
using AV.Q4.Client.Traveling;
using AV.Q4.Server.Steps;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>Shows for a while where a quest goes on, if that is a thing in this place. It points by the means of the lessons.</summary>
public sealed class QuestPointer : KeelBehaviour
{
    [Authored] private float m_seconds = 40;
    [Authored(Meaning = "Whoever is so near has found it")] private float m_nearDistance = 2.5f;

    [Authored(Meaning = "The way home from a trip is shown to whoever comes so near, since he may pass by without seeing it")]
    private float m_wayOutDistance = 20;

    private Transform? m_target;
    private float m_secondsLeft;
    private bool m_isWayOut;
    private bool m_isShown;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;
    [Dependency] private ITutorialVisuals visuals { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    private bool isAtHome => gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID;

    /// <summary>On the first road and at home, until only the first trip is left to do. On a trip nothing but the quest points.</summary>
    private bool areLessonsPointing => LocationUtils.HasTutorial(gameState.currentLocationId)
        && tutorialStateProvider.currentTutorialStep < TutorialStepType.FIRST_LOCATION_PASS;

    public void PointTo(IReadOnlyQuestStep? step)
    {
        BuildUp();
        if (areLessonsPointing) return;
        var wayOut = FindWayOut(step);
        var target = wayOut ?? FindThing(step);
        // Quests are counted often; what was found once isn't pointed at again.
        if (target == m_target) return;
        Stop();
        (m_target, m_isWayOut) = (target, wayOut != null);
        if (target == null) return;
        m_secondsLeft = m_isWayOut ? float.PositiveInfinity : m_seconds;
    }

    protected override void OnUpdate()
    {
        if (m_secondsLeft <= 0) return;
        m_secondsLeft -= Time.Delta;
        var distance = m_target.IsAlive() ? playerCharacter.pos.GetFlatDirectionTo(m_target.Position).Length() : 0;
        // Whoever comes up from the cellar stands at its hatch, and sees the arrow as soon as he walks off.
        var isDue = distance >= m_nearDistance && (!m_isWayOut || distance < m_wayOutDistance);
        if (m_isShown && distance < m_nearDistance) m_secondsLeft = 0;
        if (m_secondsLeft <= 0) Stop();
        else if (m_isShown && !isDue) Hide();
        else if (!m_isShown && isDue) Show(m_target!);
    }

    protected override void OnCreated() => signalBus.Subscribe<BeforeLocationUnload>(Stop);

    protected override void OnDestroy()
    {
        signalBus?.Unsubscribe<BeforeLocationUnload>(Stop);
        Stop();
    }

    private void Stop()
    {
        m_secondsLeft = 0;
        if (m_isShown) Hide();
    }

    private void Show(Transform target)
    {
        m_isShown = true;
        visuals.highlight3D.Show(null, target, default);
        visuals.direction.SetTarget(target);
        visuals.direction.Show();
    }

    private void Hide()
    {
        m_isShown = false;
        visuals.highlight3D.Hide();
        visuals.direction.Hide();
    }

    private Transform? FindWayOut(IReadOnlyQuestStep? step) =>
        step?.type == QuestStepType.LOCATION_PASS && !isAtHome
            ? Scenes.Find<LocationCompleteInteractiveObject>()?.highlightParent : null;

    private Transform? FindThing(IReadOnlyQuestStep? step)
    {
        if (isAtHome && IsByMap(step)) return FindMap();
        if (step is IReadOnlyMakingStep making) return FindBench(making);
        if (isAtHome && step is UpgradeEnvironmentStep building && gameState.FindMissing(building).ToList() is { Count: > 0 } missing)
            return FindSource(missing);
        if (step is FinishInteractionStep inside && inside.locationId != gameState.currentLocationId && !IsOnMap(inside.locationId))
            return FindWayInto(inside.locationId);
        int? id = step switch
        {
            UpgradeEnvironmentStep upgrade when isAtHome => upgrade.environmentId,
            FinishInteractionStep use when use.locationId == gameState.currentLocationId => use.objectId,
            _ => null,
        };
        if (id == null) return null;
        return Scenes.FindAll<SynchronizableObjectId>()
            .FirstOrDefault(o => o.serverId == id)?.GetComponentInChildren<IInteractiveObject>()?.highlightParent;
    }

    private static Transform? FindMap() => Scenes.Find<MapInteractiveObject>()?.highlightParent;

    /// <summary>A bench that makes some of it, if he has what that takes. All else is found on trips.</summary>
    private Transform? FindSource(List<Ingredient> missing)
    {
        return Scenes.FindAll<CraftMachineView>().FirstOrDefault(b => b.craftMachine is { } machine && Makes(machine))?.highlightParent ?? FindMap();

        bool Makes(IReadOnlyCraftMachine machine) => IsMissing(machine.recipe)
            || machine.availableRecipes.Any(r => IsMissing(r) && r.takenApart == null && gameState.HasAll(r.ingredients ?? []));

        bool IsMissing(CraftRecipeConfig? recipe) => missing.Exists(m => m.id == recipe?.resultItemId);
    }

    private static Transform? FindBench(IReadOnlyMakingStep step) => (
        from bench in Scenes.FindAll<CraftMachineView>()
        where bench.craftMachine?.config.FindResults().Any(step.AsksToMake) == true
        select bench.highlightParent).FirstOrDefault();

    /// <summary>A hatch or a stair that leads down from here.</summary>
    private Transform? FindWayInto(int place) => locationConfigs.GetConfig(place) is { } config
        ? Scenes.FindAll<EnterSubLocationTrigger>().FirstOrDefault(t => t.idLocation == config.id)?.Transform
        : null;

    /// <summary>The way to every other place begins at the map, but for those below the house.</summary>
    private bool IsByMap(IReadOnlyQuestStep? step) => step switch
    {
        FinishInteractionStep use => IsOnMap(use.locationId),
        InvokeTriggerStep reach => IsOnMap(reach.locationId),
        _ => step?.type is QuestStepType.LOCATION_PASS or QuestStepType.KILL_ENEMIES or QuestStepType.KILL_LOCATION_ENEMIES,
    };

    private bool IsOnMap(int place) => place != LocationUtils.HOME_LOCATION_ID && locationConfigs.GetConfig(place)?.regionId > 0;
}
