using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Stones that fly in all directions. Columns throw them back.</summary>
public sealed class ThrowingStones : EnemyAbility<ThrowingStonesMeta>
{
    private ThrowingStonesView m_abilityView = null!;
    private ColumnBossEntity? m_columnBossEntity;
    private float m_currentDistance;

    public override void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig)
    {
        base.SetCharacterOwner(characterAI, slotIndex, executableConfig);
        m_abilityView = m_animationView.GetComponentInChildren<ThrowingStonesView>(includeInactive: true)!;
        m_columnBossEntity = m_animationView.GetComponentInChildren<ColumnBossEntity>(includeInactive: true);
    }

    public override bool CanUse() => true;

    public override void Prepare()
    {
        Use();
        state = IAbility.State.PREPARING;
    }

    public override void Start()
    {
        m_currentDistance = 0;
        state = IAbility.State.STARTED;
        m_abilityView.CreateStones(meta.mainStoneAngle, meta.throwingDistance, meta.stonesCount, m_character);
    }

    public override void Update()
    {
        if (state != IAbility.State.STARTED) return;
        if (m_currentDistance >= meta.throwingDistance)
        {
            state = IAbility.State.ANIMATED;
            m_abilityView.DestroyStones();
            return;
        }
        m_currentDistance += Time.Delta * meta.throwingSpeed;
        foreach (var stone in m_abilityView.activeStones)
        {
            if (stone.TryEvaluate(m_currentDistance / meta.throwingDistance) && stone.hitCharacter is { } hit && !TryGoOn(stone, hit)) return;
        }
    }

    public override void Finish()
    {
        m_abilityView.DestroyStones();
        base.Finish();
    }

    /// <summary>False when the other stones wait for the next frame.</summary>
    private bool TryGoOn(ThrownStone stone, ICombatCharacter hit)
    {
        if (stone.hitTarget?.GetComponentInParent<ColumnBossEntity>() is { } column)
        {
            // Two columns would go on throwing at each other for ever.
            if (m_columnBossEntity?.reflectionInitiator.Contains(hit) != true) column.ReflectAbility(config.id, m_character);
            return false;
        }
        if (!m_character.abilities.TryPerformAbilityAttack(hit, config.serverId)) return false;
        m_character.attack.NotifyAttacked(hit);
        return true;
    }
}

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
            stone.Hide();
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

/// <summary>Flies straight until it touches something that is not on the enemies' side.</summary>
public sealed class ThrownStone : Component
{
    private static readonly Vector3 s_halfSize = new(0.25f);

    [Authored] private SceneObject m_mesh = null!;
    [Authored] private ParticleSystem? m_hitParticle;

    private readonly RaycastHit[] m_castHits = new RaycastHit[10];
    private ICombatCharacter m_owner = null!;
    private Vector3 m_startPoint;
    private Vector3 m_endPoint;

    public ICombatCharacter? hitCharacter { get; private set; }

    /// <summary>What it stopped on; none while it flies.</summary>
    public SceneObject? hitTarget { get; private set; }

    public void Init(float distance, ICombatCharacter owner)
    {
        Object.SetActive(true);
        m_mesh.SetActive(true);
        (hitTarget, hitCharacter, m_owner, m_startPoint) = (null, null, owner, Transform.Position);
        m_endPoint = m_startPoint + Transform.Forward * distance;
    }

    /// <summary>Whether it was still flying.</summary>
    public bool TryEvaluate(float share)
    {
        if (hitTarget != null) return false;
        Transform.Position = Vectors.Lerp(m_startPoint, m_endPoint, Math.Clamp(share, 0, 1));
        if (!TryDetectObstacles()) return true;
        Hide();
        m_hitParticle?.Play();
        return true;
    }

    public void Hide() => m_mesh.SetActive(false);

    private bool TryDetectObstacles()
    {
        var center = Transform.Position + Vector3.UnitY * 0.8f;
        var count = Physics.BoxCast(center, s_halfSize, Transform.Rotation, Transform.Forward, m_castHits, triggers: TriggerMode.Ignore);
        for (var i = 0; i < count; i++)
        {
            var character = m_castHits[i].Owner<ICombatCharacter>();
            if (character != null && (character == m_owner || character.attributes.characterSide == CharacterSide.ENEMY)) continue;
            (hitCharacter, hitTarget) = (character, m_castHits[i].Object);
            return true;
        }
        return false;
    }
}
