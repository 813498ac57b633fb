using System.Diagnostics;
using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Traveling;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat;
using AV.Q4.Shared.Combat.Abilities;
using AV.Q4.Shared.Core.Combat;
using AV.Q4.Shared.Core.Containers;
using Keel.UI;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Drive;

/// <summary>A player for scripts: sees what is around him, walks, fights and dodges, as a person does.</summary>
internal sealed class ScriptedPlayer
{
    private const float StuckSeconds = 4;
    private const float LongestWay = 40;
    private const float LongestStart = 60;
    private const float CornerReached = 0.2f;
    private const float Arrived = 0.08f;
    private const float FarShot = 4;

    // A beginner's reactions: how late he sees a marked attack, and how long he runs after being hit.
    private const float LateSeconds = 0.45f;
    private const float ScaredSeconds = 1.2f;

    private NavPath m_path = new();
    private NavPath m_otherPath = new();
    private readonly Dictionary<ICombatCharacter, (int Since, int Last, bool Reacts)> m_marks = [];
    private readonly Senses m_senses;
    private readonly List<LeaveLocationTrigger> m_waysOut = Scenes.FindAll<LeaveLocationTrigger>();
    private int m_steps;
    private Vector3 m_steppedFrom;
    private int m_fightFrames;
    private ICombatCharacter? m_aimedAt;
    private int m_aimedSince;
    private int m_health;
    private (ICombatCharacter? Enemy, int Health, int Since) m_unhurt;
    private float m_scaredFor;

    public ScriptedPlayer()
    {
        var holder = new SceneObject("Script");
        m_senses = holder.AddComponent<Senses>();
        holder.Destroy();
    }

    /// <summary>
    /// True from the script's line "beginner" to the end of the program: the player sees attacks late, evades few of
    /// them, forgets grenades and bandages, and stands still to load.
    /// </summary>
    public static bool IsBeginner { get; set; }

    /// <summary>The share of marked attacks out of which a beginner steps, 0 to 1.</summary>
    public static float StepsOutOf { get; set; }

    public Vector3 Position => m_senses.Character.pos;

    public bool IsDead => m_senses.Character.health.isDead;

    public bool IsUsing => m_senses.Interactions.state == InteractionState.INTERACTION_IN_PROGRESS;

    public IReadOnlyPlayerState State => m_senses.State.readOnlyPlayerState;

    public int Energy => m_senses.State.readOnlyPlayerProfile.energy;

    /// <summary>The weapon in the player's hand and the one in the second slot.</summary>
    public (string? First, string? Second) Weapons => (m_senses.State.readOnlyEquipment.primary?.id, m_senses.State.readOnlyEquipment.secondary?.id);

    private bool IsHurt => m_senses.Character.health.health < m_senses.Character.health.maxHealth * 0.6f;

    private bool IsLoading => m_senses.Mind.currentStateType == AIStateType.RELOAD;

    /// <summary>Does something once the player is there: a game that has just begun has none yet.</summary>
    public static IEnumerable<bool> Await(Func<ScriptLine, IEnumerable<bool>> act, ScriptLine line)
    {
        var start = Stopwatch.GetTimestamp();
        while (Scenes.Find<PlayerCombatCharacter>() is not { isInitialized: true })
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > LongestStart) throw new ScriptFailure("there is no player");
            yield return true;
        }
        foreach (var _ in act(line)) yield return true;
    }

    public bool IsWithin(Vector3 point, float distance) => Flat(point - Position).LengthSquared() <= distance * distance;

    /// <summary>True when the game offers the player the button to use this object.</summary>
    public bool IsOffered(SceneObject target) =>
        m_senses.Nearest.interactiveObject is { } offered && target.GetComponentsInChildren<IInteractiveObject>().Contains(offered);

    public SceneObject? FindUsable(string beginning) => Scenes.FindAll<BaseInteractiveObject>()
        .Where(o => o.isReadyForInteract && o.Object.Name.StartsWith(beginning, StringComparison.Ordinal))
        .Where(o => m_senses.Interactions.HasInteractiveObject(o) && CanWalkTo(o))
        .MinBy(o => (o.pos - Position).LengthSquared())?.Object;

    /// <summary>Where the player has to stand to use the object, which can be beside it.</summary>
    public static Vector3 PlaceToUse(SceneObject target) => target.GetComponentInChildren<IInteractiveObject>()?.pos ?? target.Transform.Position;

    /// <summary>The nearest living enemy, traps and enemies that aren't hostile left out.</summary>
    public ICombatCharacter? FindEnemy(float within) => m_senses.Minds.aliveEnemyStateMachines
        .Where(m => m is not EnemyNonAggressiveStateMachine || m.currentStateType != AIStateType.IDLE).Select(m => m.characterAI.character)
        .Where(e => e.attributes is { characterSide: CharacterSide.ENEMY, isActiveTrap: false } && IsWithin(e.pos, within))
        .MinBy(e => (e.pos - Position).LengthSquared());

    public int Count(string item) => m_senses.State.readOnlyInventory.GetItemCount(item) + (m_senses.State.readOnlyEquipment.HasItem(item) ? 1 : 0);

    public bool HasDone(string quest) => m_senses.State.readOnlyQuests.TryFindState(quest, out var state) && state!.isCompleted;

    /// <summary>One frame of a fight, as somebody plays who has understood it.</summary>
    public void Fight(ICombatCharacter enemy)
    {
        // A tap on the bandage as soon as he needs one; who begins thinks of it late.
        var sinceBandage = m_fightFrames % (IsBeginner ? 180 : 45);
        if (sinceBandage == 0 && IsHurt) InputFeed.SetKey(Key.F, true);
        if (sinceBandage == 10) InputFeed.SetKey(Key.F, false);
        var beat = m_fightFrames++ % (IsBeginner ? 180 : 120);
        // A grenade whenever there is one, and whatever the weapon can do: most of that needs somebody near, or he would run there.
        if (beat == 40 && !IsWithin(enemy.pos, 3)) InputFeed.SetKey(Key.D2, true);
        if (beat == 50) InputFeed.SetKey(Key.D2, false);
        if (beat == 80 && IsWithin(enemy.pos, 5)) InputFeed.SetKey(Key.D3, true);
        if (beat == 90) InputFeed.SetKey(Key.D3, false);
        if (TryDodge())
        {
            InputFeed.SetKey(Key.Space, false);
            return;
        }
        var mustStepBack = IsBeginner ? IsScared(enemy) : IsLoading && IsWithin(enemy.pos, 4);
        var canStrike = !mustStepBack && CanStrike(enemy) && HasAimed(enemy) && !IsInVain(enemy);
        InputFeed.SetKey(Key.Space, canStrike);
        if (canStrike && !IsBeginner && enemy.attributes.attackDistance > FarShot) Sidestep(enemy);
        else if (canStrike) InputFeed.MoveStick(Vector2.Zero);
        else if (mustStepBack) Dodge(enemy, isAimed: false);
        else StepTo(enemy.pos);
    }

    /// <summary>One frame of somebody who only wants to get away unhurt.</summary>
    public void Evade(ICombatCharacter enemy)
    {
        m_fightFrames++;
        if (TryDodge()) return;
        if (enemy.attributes.attackDistance > FarShot)
        {
            Sidestep(enemy);
            return;
        }
        if (!IsWithin(enemy.pos, 6))
        {
            InputFeed.MoveStick(Vector2.Zero);
            return;
        }
        Dodge(enemy, isAimed: false);
        // The enemy has caught up with the player, who rolls away.
        if (IsWithin(enemy.pos, 1.6f)) Roll();
    }

    public void LetGo()
    {
        InputFeed.SetKey(Key.Space, false);
        InputFeed.SetKey(Key.F, false);
        foreach (var ability in (ReadOnlySpan<Key>)[Key.D1, Key.D2, Key.D3]) InputFeed.SetKey(ability, false);
        InputFeed.MoveStick(Vector2.Zero);
    }

    /// <summary>Fails when he dies or gets no farther.</summary>
    public IEnumerable<bool> WalkTo(Func<Vector3> target, Func<bool> isThere)
    {
        var (last, stuckFor, left) = (Position, 0f, LongestWay);
        while (!isThere())
        {
            if (IsDead) throw Stop("the player died");
            if ((left -= ScriptRunner.FrameTime) < 0) throw Stop("he doesn't find the way");
            // During a cutscene the player can't be moved.
            if (!m_senses.Feet.Enabled)
            {
                yield return true;
                continue;
            }
            // A player who is stuck at a corner sidesteps, first to one side and then to the other.
            if (stuckFor % 1 > 0.6f) Push(Vector3.Cross(Flat(target() - Position), (int)stuckFor % 2 == 0 ? Vector3.UnitY : -Vector3.UnitY));
            else StepTo(target());
            yield return true;
            stuckFor = Flat(Position - last).Length() > 0.5f ? 0 : stuckFor + ScriptRunner.FrameTime;
            if (stuckFor == 0) last = Position;
            if (stuckFor > StuckSeconds)
                throw Stop($"he gets no farther than {Position.X:0.0} {Position.Z:0.0} "
                    + $"({m_senses.Mind.currentStateType}, time goes by at {Time.Scale:0.##})");
        }
        InputFeed.MoveStick(Vector2.Zero);
        yield return true;
    }

    /// <summary>Pushes the stick towards the next corner of the way.</summary>
    public void StepTo(Vector3 target)
    {
        // Only every tenth frame: if the target can't be reached, the search looks at the whole place.
        if (m_steps++ % 10 == 0) ChooseWay(target);
        var next = m_path.Follow(Position, CornerReached);
        var isAtEnd = m_path.Corners.Count == 0 || (next == m_path.Corners[^1] && IsWithin(next, Arrived));
        Push(Flat((isAtEnd ? target : next) - Position));
    }

    /// <summary>A person stays on the way that he has chosen until he knows a shorter one, or gets no farther.</summary>
    private void ChooseWay(Vector3 target)
    {
        if (!Navigation.FindPath(Position, Navigation.Sample(target, 3, out var ground) ? ground : target, m_otherPath)) return;
        var isSame = m_path.Corners is [.., var end] && Flat(end - m_otherPath.Corners[^1]).Length() < 0.1f
            && Flat(Position - m_steppedFrom).Length() > 0.1f;
        if (!isSame || m_otherPath.LengthFrom(Position) < m_path.LengthFrom(Position) - CornerReached) (m_path, m_otherPath) = (m_otherPath, m_path);
        m_steppedFrom = Position;
    }

    private bool CanWalkTo(BaseInteractiveObject target) =>
        Navigation.FindPath(Position, target.pos, m_otherPath) && m_otherPath.Corners is [.., var end]
            && Flat(end - target.pos).Length() < target.interactionStartDistance;

    /// <summary>An enemy that prepares or carries out a special attack, which is marked on the ground.</summary>
    private ICombatCharacter? FindThreat(float within) =>
        FindUsers(a => a is not TargetedDash).FirstOrDefault(e => IsWithin(e.pos, within) && IsThreatened(e));

    private IEnumerable<ICombatCharacter> FindUsers(Func<IEnemyAbility, bool> isMeant) =>
        // Stunned enemies are left out: their AI is disabled, so they don't finish the attack that they had begun.
        m_senses.Minds.aliveEnemyStateMachines.Where(m => m.currentStateType == AIStateType.ABILITY && ((Component)m.characterAI).Enabled)
            .Where(m => ((Component)m.characterAI).GetComponent<EnemyAbilityController>()?.activeAbility
                is { state: IAbility.State.PREPARING or IAbility.State.STARTED } a && isMeant(a))
            .Select(m => m.characterAI.character);

    private bool CanStrike(ICombatCharacter enemy)
    {
        var way = enemy.pos - Position;
        return way.Length() < m_senses.Character.attributes.attackDistance * 0.95f
            && !Physics.Raycast(Position + Vector3.UnitY, way, way.Length(), 1 << Layers.Wall);
    }

    /// <summary>True for two seconds after each four seconds in which the enemy wasn't hurt: the player then goes nearer.</summary>
    private bool IsInVain(ICombatCharacter enemy)
    {
        const int Patience = 240;
        const int Nearer = 120;
        if (m_unhurt.Enemy != enemy || m_unhurt.Health != enemy.health.health) m_unhurt = (enemy, enemy.health.health, m_fightFrames);
        return (m_fightFrames - m_unhurt.Since) % (Patience + Nearer) > Patience;
    }

    /// <summary>Walks to and fro, so that the enemy's shots miss.</summary>
    private void Sidestep(ICombatCharacter shooter)
    {
        var aside = Vector3.Cross(Flat(shooter.pos - Position).Normalized(), Vector3.UnitY);
        var isFree = Navigation.Sample(Position + aside * 1.5f, 0.3f, out var ground) && !LeadsOut(ground);
        Push(m_fightFrames / 70 % 2 == 0 && isFree ? aside : -aside);
    }

    /// <summary>A beginner who was just hit by a near enemy runs away for a moment.</summary>
    private bool IsScared(ICombatCharacter enemy)
    {
        var health = m_senses.Character.health.health;
        m_scaredFor = health < m_health && IsWithin(enemy.pos, 4) ? ScaredSeconds : m_scaredFor - ScriptRunner.FrameTime;
        m_health = health;
        return m_scaredFor > 0;
    }

    private bool HasAimed(ICombatCharacter enemy)
    {
        if (m_aimedAt != enemy) (m_aimedAt, m_aimedSince) = (enemy, m_fightFrames);
        return !IsBeginner || (m_fightFrames - m_aimedSince) * ScriptRunner.FrameTime > LateSeconds;
    }

    /// <summary>Whether the player has seen the mark of an attack yet: an experienced one always, a beginner late or never.</summary>
    private bool Notices(ICombatCharacter threat)
    {
        if (!IsBeginner) return true;
        var mark = m_marks.GetValueOrDefault(threat);
        if (m_fightFrames - mark.Last > 20) mark = (m_fightFrames, 0, Luck.Fate.NextDouble() < StepsOutOf);
        m_marks[threat] = mark with { Last = m_fightFrames };
        return mark.Reacts && (m_fightFrames - mark.Since) * ScriptRunner.FrameTime > LateSeconds;
    }

    private bool TryDodge()
    {
        InputFeed.SetKey(Key.D1, false);
        // Shock waves and stones come from abilities only, and looking for them takes long.
        var seesMore = !IsBeginner && m_senses.Minds.aliveEnemyStateMachines.Any(m => m.hasActiveAbility);
        // A shock wave is faster than the player, who has to roll through it.
        if (seesMore && IsRingNear()) Roll();
        if (seesMore && FindWayFromStone() is { } aside)
        {
            Push(aside);
            return true;
        }
        if (FindUsers(a => a is TargetedDash).FirstOrDefault(Notices) is { } charging)
        {
            // An enemy that charges runs into whatever stands in its way, so the player hides behind a column.
            if (FindCover(charging) is { } cover) StepTo(cover);
            else Dodge(charging);
            if (IsWithin(charging.pos, 2.5f)) Roll();
            return true;
        }
        if (FindThreat(9) is not { } threat || !Notices(threat)) return false;
        Dodge(threat);
        // The player runs out of marked areas, and rolls when the enemy is close.
        if (IsWithin(threat.pos, 3.5f)) Roll();
        return true;
    }

    /// <summary>He rolls when he lets go of the key, so it is held for one frame at a time.</summary>
    private static void Roll() => InputFeed.SetKey(Key.D1, !Input.IsHeld(Key.D1));

    private bool IsRingNear() => Scenes.FindAll<WaveVisualizer>().Exists(ring =>
        Flat(Position - ring.Transform.Position).Length() - ring.Transform.Children.Max(c => c.LocalScale.X) / 2 is > 0 and < 1.5f);

    /// <summary>The direction in which to evade a stone that flies towards the player; null if there is none.</summary>
    private Vector3? FindWayFromStone()
    {
        foreach (var stone in Scenes.FindAll<ThrownStone>().Where(s => s.GetComponentInChildren<MeshRenderer>() is { IsActiveAndEnabled: true }))
        {
            var (way, line) = (Flat(Position - stone.Transform.Position), Flat(stone.Transform.Forward).Normalized());
            var ahead = Vector3.Dot(way, line);
            var aside = way - line * ahead;
            if (ahead is > 0 and < 5 && aside.Length() < 0.9f) return aside.Length() > 0.1f ? aside : Vector3.Cross(line, Vector3.UnitY);
        }
        return null;
    }

    /// <summary>The nearest place where a column stands between the player and the enemy that charges.</summary>
    private Vector3? FindCover(ICombatCharacter charging)
    {
        const float Behind = 2.6f;
        return Scenes.FindAll<ColumnBossEntity>().Where(c => IsWithin(c.pos, 12))
            .Select(c => c.pos + Flat(c.pos - charging.pos).Normalized() * Behind)
            .OrderBy(p => (p - Position).LengthSquared()).Cast<Vector3?>().FirstOrDefault();
    }

    /// <summary>True when the player is near the enemy or stands in the line of its attack.</summary>
    private bool IsThreatened(ICombatCharacter enemy)
    {
        var way = Flat(Position - enemy.pos);
        return way.Length() < 5.8f || Vector3.Cross(way, Flat(enemy.forward).Normalized()).Length() < 2;
    }

    private bool LeadsOut(Vector3 point) => m_waysOut.Exists(w => w.IsAlive() && w.LeadsOut(point));

    /// <summary>Out of a line as well as out of a circle, and never into a corner or out of the place.</summary>
    /// <param name="isAimed">What comes goes straight ahead: aside is better than away.</param>
    private void Dodge(ICombatCharacter threat, bool isAimed = true)
    {
        var (best, way) = (float.MinValue, Vector3.Zero);
        for (var i = 0; i < 12; i++)
        {
            var tried = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(i * 30));
            var end = Position + tried * 4;
            var room = Navigation.Sample(end, 5, out var ground) && !LeadsOut(ground) ? 4 - Flat(ground - end).Length() : 0;
            var seen = Flat(end - threat.pos);
            var aside = Vector3.Cross(seen, Flat(threat.forward).Normalized()).Length();
            var value = 1.5f * room + (isAimed ? Math.Min(aside, 4) + 0.5f * Math.Min(seen.Length(), 7) : 2 * Math.Min(seen.Length(), 7));
            if (value > best) (best, way) = (value, tried);
        }
        Push(way);
    }

    private void Push(Vector3 way)
    {
        way = way.Normalized();
        var forward = Flat(m_senses.Camera.Transform.Forward).Normalized();
        InputFeed.MoveStick(new Vector2(way.X * forward.Z - way.Z * forward.X, Vector3.Dot(way, forward)));
    }

    private static Vector3 Flat(Vector3 way) => way with { Y = 0 };

    private static ScriptFailure Stop(string reason)
    {
        InputFeed.MoveStick(Vector2.Zero);
        return new ScriptFailure(reason);
    }

    private sealed class Senses : KeelBehaviour
    {
        [Dependency] public PlayerCombatCharacter Character { get; private set; } = null!;
        [Dependency] public PlayerMovementController Feet { get; private set; } = null!;
        [Dependency] public INearestInteractiveObjectProvider Nearest { get; private set; } = null!;
        [Dependency] public IInteractionManager Interactions { get; private set; } = null!;
        [Dependency] public PlayerStateMachine Mind { get; private set; } = null!;
        [Dependency] public IStateMachinesMediator Minds { get; private set; } = null!;
        [Dependency] public IReadOnlyGameState State { get; private set; } = null!;
        [Dependency] public Camera Camera { get; private set; } = null!;
    }
}
