/*
 * Gives an enemy's built-in weapon its sound, its trails and the data of a hit. Initialize has to
 * name the enemy before PlayAttack is called, and OnCreated has to run before GetHitData, since
 * each fills a field that the other method reads. Trails are switched on one group at a time and
 * switched off all together.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>What an enemy strikes with: claws, teeth, a gun that it never puts down.</summary>
public sealed class SimpleWeapon : KeelBehaviour, IAttackView
{
    [Authored(Meaning = "Where its blows come from")] private Transform m_attackOrigin = null!;
    [Authored] private Animator m_characterAnimator = null!;
    [Authored] private List<TrailRenderer> m_generalTrailRenderers = [];
    [Authored] private List<TrailRenderer> m_leftTrailRenderers = [];
    [Authored] private List<TrailRenderer> m_rightTrailRenderers = [];

    private Transform m_characterTransform = null!;
    private string m_sfxAttackEventName = "";

    public Transform attackOrigin => m_attackOrigin;

    public Transform pivot => Transform;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    /// <summary>
    /// The id becomes part of the event path: "wolf" gives "event:/Enemies/wolf/Attack".
    /// </summary>
    public void Initialize(string enemyId) => m_sfxAttackEventName = $"event:/Enemies/{enemyId}/Attack";

    public void PlayAttack() => audioSystem.PlayOneShot(m_sfxAttackEventName, Transform.Position);

    public void PlayReload() { }

    public void StartShowTrail(TrailType type)
    {
        var trails = type switch
        {
            TrailType.GENERAL => m_generalTrailRenderers,
            TrailType.LEFT => m_leftTrailRenderers,
            TrailType.RIGHT => m_rightTrailRenderers,
            _ => throw new NotSupportedException($"Not supported trail type {type}"),
        };
        SetEmitting(trails, true);
    }

    public void StopShowTrail()
    {
        // The caller does not say which trail was started, so all three groups are stopped;
        // stopping one that is already off changes nothing.
        foreach (var trails in (List<TrailRenderer>[])[m_generalTrailRenderers, m_leftTrailRenderers, m_rightTrailRenderers])
            SetEmitting(trails, false);
    }

    public HitData GetHitData(Transform target) => new(m_characterTransform, target, m_attackOrigin.Position);

    protected override void OnCreated()
    {
        m_characterTransform = m_characterAnimator.Transform;
        // Trails may be authored as emitting, so they are silenced before the first attack.
        StopShowTrail();
    }

    private static void SetEmitting(List<TrailRenderer> trails, bool isEmitting)
    {
        foreach (var trail in trails) trail.Emitting = isEmitting;
    }
}
