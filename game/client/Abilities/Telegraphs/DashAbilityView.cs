using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>A strip that points at the target until the rush begins, as far as that will come.</summary>
public sealed class DashAbilityView : BaseProgressAbilityView
{
    [Authored] private DirectionVisualizer m_directionVisualizer = null!;
    private Action? m_follow;

    protected override BaseDirectionVisualizer mark => m_directionVisualizer;

    /// <param name="maxDistance">The strip is never longer.</param>
    public void Prepare(ICombatCharacter attacker, IDamageTarget target, float maxDistance, Func<float> progress)
    {
        Prepare();
        m_follow = () =>
        {
            var way = target.pos - attacker.pos;
            m_directionVisualizer.SetLength(
                StraightWay.FindLength(attacker.pos, way.Normalized() * MathF.Min(way.Length(), maxDistance)));
            m_directionVisualizer.SetRotation(way.Flat().IsZero() ? Quaternion.Identity : Rotations.Look(way.Flat()));
            SetProgress(progress());
        };
    }

    public override void StartView()
    {
        base.StartView();
        m_follow = null;
    }

    public override void StopView()
    {
        base.StopView();
        m_follow = null;
    }

    protected override void OnUpdate() => m_follow?.Invoke();
}
