/*
 * Finds whom a character can see, hit or be fought by. Each search starts with Query, which
 * refreshes the spatial grid and puts those nearby into one list; the methods then sift it by
 * side, state, distance and angle, and mostly leave the costlier rays and paths for last. Along
 * the way throughOrder in a candidate's health may change: it tells as which body in line a shot
 * reaches him. As the list belongs to the finder, one search must end before the next begins.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

public sealed class EnemyFinder : IEnemyFinder
{
    /// <summary>Whoever reaches farther looks for the nearest in a straight line, the others for the shortest walk.</summary>
    private const float MAX_MELEE_WEAPON_DISTANCE = 2.5f;

    /// <summary>
    /// Lent to each path calculation, so that measuring many candidates needs no new path object
    /// each time.
    /// </summary>
    private static readonly NavPath m_navMeshPath = new();

    /// <summary>
    /// Query hands out this very list. Another Query inside a loop over it would change it, and
    /// foreach throws on a changed list.
    /// </summary>
    private readonly List<ICombatCharacter> m_queriedEnemies = [];

    [Dependency] private ICombat combat { get; set; } = null!;

    /// <summary>
    /// The distance returned is the flat straight one, squared, even when the shortest walk
    /// decided. If A is 4 away but 9 to walk, and B is 6 away and 6 to walk, a melee fighter gets B
    /// and 36. With nobody found it stays at float.MaxValue.
    /// </summary>
    public ICombatCharacter? FindNearestEnemy(ICombatCharacter requester, out float squaredDistance)
    {
        squaredDistance = float.MaxValue;
        if (!requester.IsAlive()) return null;
        var walks = requester.attributes.attackDistance <= MAX_MELEE_WEAPON_DISTANCE;
        var (found, shortest) = ((ICombatCharacter?)null, float.MaxValue);
        foreach (var candidate in Query(requester, requester.pos, requester.attributes.visionDistance))
        {
            if (!IsTarget(requester, candidate)) continue;
            var distance = GetSquaredDistance(requester, candidate);
            // Straight distance may rule out candidates only for those who don't walk; for the
            // others somebody farther off can still have the shorter way.
            if ((!walks && distance >= squaredDistance) || HasObstaclesBetween(requester, candidate, false)) continue;
            if (walks)
            {
                // Whoever already touches the requester counts as a walk of 0 and needs no path,
                // and nobody later in the loop can beat him. A negative length rules a candidate
                // out.
                var length = Sight.AreTouching(requester, candidate)
                    ? 0
                    : NavMeshUtilities.CalculatePathLength(m_navMeshPath, requester.pos, candidate.pos);
                if (length < 0 || length >= shortest) continue;
                shortest = length;
            }
            else if (!Sight.IsValidTargetByPath(requester, candidate)) continue;
            (found, squaredDistance) = (candidate, distance);
        }
        return found;
    }

    /// <summary>Enemies see the player wherever the camera looks.</summary>
    public ICombatCharacter? FindNearestEnemy(ISightedAI sighted)
    {
        var requester = sighted.character;
        var (found, nearest) = ((ICombatCharacter?)null, float.MaxValue);
        foreach (var candidate in Query(requester, requester.pos, requester.attributes.visionDistance))
        {
            // Unlike IsTarget this doesn't ask for isVisible; whether the AI has the position in
            // view decides instead.
            if (!AreEnemies(requester, candidate) || !IsAvailable(candidate) || !sighted.IsInView(candidate.pos)) continue;
            var distance = GetSquaredDistance(requester, candidate);
            if (distance >= nearest) continue;
            if (HasObstaclesBetween(requester, candidate, false) || !Sight.IsValidTargetByPath(requester, candidate)) continue;
            (found, nearest) = (candidate, distance);
        }
        return found;
    }

    public ICombatCharacter? FindNearestEnemyInRange(ICombatCharacter requester)
    {
        if (!requester.IsAlive()) return null;
        var attributes = requester.attributes;
        // The reach is squared to match the squared distances below. The angle is halved because
        // it is measured from the axis: 60 in all allows 30 to either side.
        var (reach, halfAngle) = (attributes.attackDistance.Pow2(), attributes.attackTargetingAngle / 2);
        var axis = GetFacing(requester);
        var (found, nearest) = ((ICombatCharacter?)null, float.MaxValue);
        foreach (var candidate in Query(requester, requester.pos, attributes.visionDistance))
        {
            if (!IsTarget(requester, candidate)) continue;
            var distance = GetSquaredDistance(requester, candidate);
            // WidenAim may change the permitted half angle for each candidate, so it can't be
            // worked out once before the loop. Of two equally near the first one stays.
            if (distance > reach || distance >= nearest || GetAngle(requester, candidate, axis) > requester.WidenAim(candidate, halfAngle)) continue;
            if (HasObstaclesBetween(requester, candidate, false) || !Sight.IsValidTargetByPath(requester, candidate)) continue;
            (found, nearest) = (candidate, distance);
        }
        return found;
    }

    /// <summary>
    /// Adds to the result without emptying it, and maxCount includes what is already there: with
    /// one entry and a limit of 3, two more fit. They come in the order of the grid, not by
    /// distance.
    /// </summary>
    public void FindEnemiesInRange(
        ICombatCharacter requester, ICombatCharacter? mainTarget, List<ICombatCharacter> result,
        float radius, float angle, bool throughTarget, bool useFriendlyFire, int maxCount)
    {
        if (!requester.IsAlive()) return;
        // A living main target sets the middle of the arc, so the blow is centred on him even if
        // the requester doesn't quite face him yet.
        var axis = mainTarget.IsAlive() ? requester.pos.GetFlatDirectionTo(mainTarget.pos) : GetFacing(requester);
        foreach (var candidate in Query(requester, requester.pos, radius))
        {
            if (!useFriendlyFire && !AreEnemies(requester, candidate)) continue;
            if (!IsAvailable(candidate) || !candidate.isVisible || GetAngle(requester, candidate, axis) > angle / 2) continue;
            if (HasObstaclesBetween(requester, candidate, throughTarget) || !Sight.IsValidTargetByPath(requester, candidate)) continue;
            result.Add(candidate);
            if (result.Count >= maxCount) return;
        }
    }

    /// <summary>Everybody, whichever side he is on.</summary>
    public void FindAllInRange(Vector3 position, float radius, List<ICombatCharacter> result)
    {
        foreach (var candidate in Query(null, position, radius))
        {
            // Query gets no requester here and leaves the order alone, so it is set by hand;
            // otherwise a number from an earlier shot would remain. A blast reaches everybody as
            // the first.
            candidate.health.throughOrder = 1;
            if (!candidate.health.isDead && !candidate.IsSheltered()) result.Add(candidate);
        }
    }

    /// <summary>
    /// Only those whose own combatTarget is the requester count: if five enemies are near and two
    /// have picked him, the result is 2. A requester who is not alive gives 0.
    /// </summary>
    public int GetCombatOpponentsCount(ICombatCharacter requester, float? within) => !requester.IsAlive()
        ? 0
        // Without a requester the query leaves the order of the targets alone. This runs also between aiming and the hit, which needs
        // that order.
        : Query(null, requester.pos, within ?? requester.attributes.visionDistance)
            .Count(c => IsTarget(requester, c) && c.combatTarget == requester);

    private List<ICombatCharacter> Query(ICombatCharacter? requester, Vector3 position, float radius)
    {
        // The grid must be brought up to date first, or the search would go by old positions.
        combat.UpdateSpatialGrid();
        combat.spatialGrid.QueryNear(position, radius, m_queriedEnemies);
        // The player's shots find their order anew in each search; nobody else's go through anybody.
        if (requester?.serverId == 0) m_queriedEnemies.ForEach(static c => c.health.throughOrder = 1);
        return m_queriedEnemies;
    }

    private static bool IsTarget(ICombatCharacter requester, ICombatCharacter candidate) =>
        AreEnemies(requester, candidate) && candidate.isVisible && IsAvailable(candidate);

    private static bool IsAvailable(ICombatCharacter candidate) =>
        !candidate.attributes.isActiveTrap && !candidate.health.isDead && !candidate.IsSheltered();

    /// <summary>Friends and enemies fight each other. Nobody attacks neutral characters.</summary>
    private static bool AreEnemies(ICombatCharacter requester, ICombatCharacter candidate) => candidate.attributes.characterSide ==
        (requester.attributes.characterSide == CharacterSide.ENEMY ? CharacterSide.FRIEND : CharacterSide.ENEMY);

    /// <summary>
    /// Height is ignored, and the square is enough for comparing: 3 along one axis and 4 along the
    /// other give 25.
    /// </summary>
    private static float GetSquaredDistance(ICombatCharacter from, ICombatCharacter to) =>
        from.pos.GetFlatDirectionTo(to.pos).LengthSquared();

    /// <summary>
    /// With rotY at 0 a character looks along positive Z.
    /// </summary>
    private static Vector3 GetFacing(ICombatCharacter character) => Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(character.rotY));

    private static float GetAngle(ICombatCharacter from, ICombatCharacter to, Vector3 axis) =>
        Vectors.Angle(axis, from.pos.GetFlatDirectionTo(to.pos));

    /// <summary>A shot that goes through people loses strength with each of them.</summary>
    private static bool HasObstaclesBetween(ICombatCharacter requester, ICombatCharacter candidate, bool through)
    {
        // Follows the shot from body to body: each pass starts at the one struck last, until the
        // candidate himself is struck or something stops the ray.
        for (var from = (IDamageTarget)requester; ;)
        {
            var struck = Sight.FindFirst(from, candidate, QuarryPhysics.TargetingLayerMask);
            if (struck == candidate) return false;
            // A ray that begins in somebody doesn't meet him again, but two who overlap could hand it back and forth.
            if (!through || struck == null || struck.attributes.isImpenetrable || struck == from) return true;
            // Counts the bodies in front of the candidate. For the player it starts at 1, so two
            // people in between leave 3.
            candidate.health.throughOrder++;
            from = struck;
        }
    }
}
