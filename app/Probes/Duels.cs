using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>The enemies below it come one after the other: the key N sends away who is there, and brings the next one.</summary>
public sealed class Duels : Component
{
    private Queue<SceneObject> m_waiting = [];
    private SceneObject? m_present;

    protected override void OnStart() => m_waiting = new Queue<SceneObject>(Transform.Children.Select(c => c.Object));

    protected override void OnUpdate()
    {
        if (!Input.WentDown(Key.N)) return;
        m_present?.Destroy();
        if (!m_waiting.TryDequeue(out m_present)) return;
        m_present.SetActive(true);
        m_present.GetComponent<ProbeEnemy>()!.Begin();
    }
}
