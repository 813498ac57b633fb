using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.App.Probes;

/// <summary>A pack of enemies after one runner, who does his rounds through whichever doors are open.</summary>
public sealed class Chase : Component
{
    private const float Reach = 1.6f;

    [Authored] private SceneObject m_runner = null!;
    [Authored] private SceneObject m_enemy = null!;
    [Authored] private int m_count = 30;
    [Authored(Meaning = "The runner's rounds: object after object")] private List<Transform> m_stops = [];

    private readonly List<NavAgent> m_pack = [];
    private NavAgent m_hunted = null!;
    private int m_stop;
    private int m_turn;

    protected override void OnStart()
    {
        m_hunted = m_runner.Clone(m_stops[0].Position, Quaternion.Identity).GetComponent<NavAgent>()!;
        for (var i = 0; i < m_count; i++)
        {
            var place = m_stops[^1].Position + new Vector3(i % 6 - 2.5f, 0, i / 6 - 2) * 0.9f;
            var enemy = m_enemy.Clone(place, Quaternion.Identity);
            enemy.GetComponent<Animator>()!.SetFloat("Random", i * 0.37f % 1);
            m_pack.Add(enemy.GetComponent<NavAgent>()!);
            m_pack[^1].Speed *= 0.85f + i * 0.37f % 0.3f;
        }
    }

    protected override void OnUpdate()
    {
        if (!m_hunted.HasPath || m_hunted.RemainingDistance < 0.7f)
        {
            m_stop = (m_stop + 1) % m_stops.Count;
            m_hunted.SetDestination(m_stops[m_stop].Position);
        }
        var prey = m_hunted.Transform.Position;
        // Only three enemies a frame look for a new path, so that no single frame has to do all the searches.
        for (var i = 0; i < 3; i++) m_pack[m_turn++ % m_pack.Count].SetDestination(prey);
        foreach (var agent in m_pack)
        {
            var animator = agent.GetComponent<Animator>()!;
            var isClose = Vector3.DistanceSquared(agent.Transform.Position, prey) < Reach * Reach;
            agent.IsStopped = isClose || animator.GetBool("IsPlayingAttack");
            if (isClose && !animator.GetBool("IsPlayingAttack")) animator.Play("Attack.Entry");
        }
    }
}
