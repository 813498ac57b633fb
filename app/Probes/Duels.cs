using AV.Q4.Client.Core.AI;
using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>The enemies below it come one after the other: the key N sends away everybody who is there, and brings the next one.</summary>
public sealed class Duels : Component
{
    private Queue<SceneObject> m_waiting = [];

    protected override void OnStart() => m_waiting = new Queue<SceneObject>(Transform.Children.Select(c => c.Object));

    protected override void OnUpdate()
    {
        if (!Input.WentDown(Key.N)) return;
        foreach (var present in Scenes.FindAll<ProbeEnemy>())
        {
            // Without this the enemy's state machine would stay registered, and searches for enemies would still find it.
            present.GetComponent<EnemyCharacterAI>()?.stateMachine?.Dispose();
            present.Object.Destroy();
        }
        if (!m_waiting.TryDequeue(out var next)) return;
        next.SetActive(true);
        next.GetComponent<ProbeEnemy>()!.Begin();
    }
}
