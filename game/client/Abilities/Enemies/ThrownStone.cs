using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Flies straight until it touches something that is not on the enemies' side.</summary>
public sealed class ThrownStone : Component
{
    private static readonly Vector3 s_halfSize = new(0.25f);

    [Authored] private SceneObject m_mesh = null!;
    [Authored] private ParticleSystem? m_startParticle;
    [Authored] private ParticleSystem? m_hitParticle;
    [Authored(Meaning = "When it has flown as far as it goes")] private ParticleSystem? m_expiredParticle;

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
        m_startParticle?.Play();
    }

    /// <summary>Whether it was still flying.</summary>
    public bool TryEvaluate(float share)
    {
        if (hitTarget != null) return false;
        Transform.Position = Vectors.Lerp(m_startPoint, m_endPoint, Math.Clamp(share, 0, 1));
        if (!TryDetectObstacles()) return true;
        m_mesh.SetActive(false);
        m_hitParticle?.Play();
        return true;
    }

    /// <summary>The throw is over.</summary>
    public void Expire()
    {
        m_mesh.SetActive(false);
        m_expiredParticle?.Play();
    }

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
