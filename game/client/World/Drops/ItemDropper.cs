using System.Collections;
using System.Numerics;
using AV.Q4.Client.Content;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.Items;

/// <summary>Throws things out of whoever loses them, to where they can be seen and picked up.</summary>
public interface IItemDropper
{
    /// <param name="isReward">Opens to what is in it instead of being the thing itself.</param>
    void DropItem(ICombatCharacter owner, ItemConfig item, int count, bool isReward);
}

public sealed class ItemDropper : KeelBehaviour, IItemDropper
{
    private const string DEFAULT_PREFAB = "DummyDropItem";
    private const float RAY_HEIGHT = 3;
    private const float RAY_LENGTH = 50;
    private const float SAMPLE_RADIUS = 3;

    /// <summary>Closer to each other, things on the ground look like one.</summary>
    private const float ROOM = 0.9f;

    /// <summary>From where somebody stood to his head, once he lies there.</summary>
    private const float FALL = 1.7f;

    private static readonly ILog m_log = new Log<ItemDropper>();

    private readonly Dictionary<SceneObject, Vector3> m_lying = [];

    [Authored(Meaning = "Added height over the flight, which lasts from 0 to 1")] private Curve m_heightCurve = Curve.Parse("0 0; 0.5 1.2; 1 0");

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void DropItem(ICombatCharacter owner, ItemConfig item, int count, bool isReward) =>
        this.StartRoutine(Drop(owner, item, count, isReward));

    protected override void OnCreated() => gameState.readOnlyEquipment.ItemDropped += OnEquipmentDropped;

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyEquipment.ItemDropped -= OnEquipmentDropped;
    }

    private void OnEquipmentDropped(ItemConfig item, int count) => DropItem(playerCharacter, item, count, isReward: false);

    private IEnumerator Drop(ICombatCharacter owner, ItemConfig item, int count, bool isReward)
    {
        // Read now: an enemy's body can be gone when the time is up.
        var start = owner.pos;
        // He falls away from the player, and nothing may land on his face.
        var head = start + (start - playerCharacter.Transform.Position).Flat().Normalized() * FALL;
        for (var time = 0f; time < gameSettings.dropItemDelay; time += Time.Delta) yield return null;
        var loading = resourceManager.InstantiateAsync(item.dropPrefab is { Length: > 0 } address ? address : DEFAULT_PREFAB,
            start, Quaternion.Identity);
        while (!loading.IsCompleted) yield return null;
        if (!loading.IsCompletedSuccessfully || loading.Result is not { } made) yield break;
        if (made.GetComponent<DroppedItem>() is not { } dropped)
        {
            m_log.Error($"Dropped item {item.id} don't have component");
            yield break;
        }
        dropped.Init(owner, item, count, isReward);
        var target = m_lying[made] = FindPlace(start, head);
        for (var time = 0f; time < gameSettings.dropItemFlyTime; time += Time.Delta)
        {
            if (!made.IsAlive()) yield break;
            Place(time / gameSettings.dropItemFlyTime);
            yield return null;
        }
        if (!made.IsAlive()) yield break;
        Place(1);

        void Place(float progress) =>
            made.Transform.Position = Vectors.Lerp(start, target, progress) + Vector3.UnitY * m_heightCurve.At(progress);
    }

    /// <summary>Whoever loses several things throws them round himself, each to a place of its own.</summary>
    private Vector3 FindPlace(Vector3 start, Vector3 head)
    {
        foreach (var taken in m_lying.Keys.Where(i => !i.IsAlive()).ToList()) m_lying.Remove(taken);
        var way = GetDirection(start) * gameSettings.dropItemDistance;
        var place = FindGround(start, start + way);
        for (var turn = 1; turn < 8 && m_lying.Values.Append(head).Any(p => Vector3.Distance(p, place) < ROOM); turn++)
        {
            var angle = 45 * ((turn + 1) / 2) * (turn % 2 == 0 ? -1 : 1);
            place = FindGround(start, start + Vector3.Transform(way, Rotations.Yaw(angle)));
        }
        return place;
    }

    /// <summary>Sideways on the screen, away from the player, so that he doesn't stand in front of it.</summary>
    private Vector3 GetDirection(Vector3 start)
    {
        var right = mainCamera.Transform.Right;
        return (Vector3.Dot(playerCharacter.Transform.Position - start, right) > 0 ? -right : right).Flat().Normalized();
    }

    /// <summary>The ground near a point, but never behind a fence or a wall, where the player couldn't get at the item.</summary>
    private static Vector3 FindGround(Vector3 start, Vector3 point)
    {
        if (Navigation.Sample(point, SAMPLE_RADIUS, out var walkable))
        {
            var path = new NavPath();
            var isNear = Navigation.FindPath(start, walkable, path) && path.Status == NavPathStatus.Complete
                && path.LengthFrom(start) < SAMPLE_RADIUS;
            return isNear || !Navigation.Sample(start, SAMPLE_RADIUS, out var below) ? walkable : below;
        }
        return Physics.Raycast(point + Vector3.UnitY * RAY_HEIGHT, -Vector3.UnitY, out var hit, RAY_LENGTH,
            1 << Layers.Default | 1 << Layers.Ground, TriggerMode.Ignore)
            ? hit.Point
            : point;
    }
}
