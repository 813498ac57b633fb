using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Keeps an enemy's stones.</summary>
public sealed class ThrowingStonesView : Component
{
    [Authored(Meaning = "Copied for each stone")] private ThrownStone m_stoneTemplate = null!;

    private readonly Queue<ThrownStone> m_queueStones = [];
    private readonly List<ThrownStone> m_activeStones = [];

    public IReadOnlyList<ThrownStone> activeStones => m_activeStones;

    public void CreateStones(float startAngle, float distance, int count, ICombatCharacter owner)
    {
        DestroyStones();
        for (var i = 0; i < count; i++)
        {
            var stone = m_queueStones.TryDequeue(out var idle) && idle.IsAlive() ? idle : m_stoneTemplate.Object.Clone().GetComponent<ThrownStone>()!;
            stone.Transform.Position = owner.pos;
            stone.Transform.Rotation = Transform.Rotation * Rotations.Yaw(360f / count * i + startAngle);
            stone.Init(distance, owner);
            m_activeStones.Add(stone);
        }
    }

    public void DestroyStones()
    {
        foreach (var stone in m_activeStones)
        {
            stone.Expire();
            m_queueStones.Enqueue(stone);
        }
        m_activeStones.Clear();
    }

    protected override void OnWake() => m_stoneTemplate.Object.SetActive(false);

    protected override void OnDestroy()
    {
        foreach (var stone in m_queueStones.Concat(m_activeStones))
        {
            if (stone.IsAlive()) stone.Object.Destroy();
        }
    }
}
