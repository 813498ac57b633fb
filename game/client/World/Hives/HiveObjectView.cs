using Quarry.Engine;

namespace AV.Q4.Client.Core.Hive;

/// <summary>Shows how a nest ends.</summary>
public sealed class HiveObjectView : KeelBehaviour
{
    [Authored] private TimedExplosionHelper m_explosionHelper = null!;
    [Authored(Meaning = "Switched on when it has exploded")] private SceneObject? m_destroyTimeline;
    [Authored(Meaning = "Switched on when it has emptied")] private SceneObject? m_clearTimeline;

    private HiveObject m_hiveObject = null!;

    protected override void OnCreated()
    {
        m_hiveObject = GetComponent<HiveObject>()!;
        this.CheckNotNull(m_hiveObject);
        m_hiveObject.Cleared += OnCleared;
        m_hiveObject.DestroyingStarted += OnDestroyingStarted;
        m_hiveObject.DestroyingFinished += OnDestroyingFinished;
        m_hiveObject.Destroying += m_explosionHelper.Evaluate;
    }

    protected override void OnStart() => m_explosionHelper.Hide();

    private void OnDestroyingStarted()
    {
        m_explosionHelper.SetPosition(Transform.Position);
        m_explosionHelper.Show(m_hiveObject.hiveState!.explosionRadius);
    }

    private void OnDestroyingFinished()
    {
        m_explosionHelper.Hide();
        m_destroyTimeline?.SetActive(true);
    }

    private void OnCleared() => m_clearTimeline?.SetActive(true);
}
