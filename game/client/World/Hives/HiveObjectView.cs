/*
 * Turns the events of the HiveObject on the same object into visuals. While the nest is being
 * destroyed, a marker shows the blast radius and the time left; at the end the marker goes and the
 * explosion timeline starts. A nest that emptied by itself gets its own timeline and no marker.
 * Both ends go through ShowDead.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Hive;

/// <summary>Shows how a nest ends.</summary>
public sealed class HiveObjectView : KeelBehaviour
{
    [Authored] private TimedExplosionHelper m_explosionHelper = null!;
    [Authored(Meaning = "Switched on when it has exploded")] private SceneObject? m_destroyTimeline;
    [Authored(Meaning = "Switched on when it has emptied")] private SceneObject? m_clearTimeline;
    [Authored(Meaning = "In the nest's place once it is dead")] private SceneObject? m_husk;
    [Authored(Meaning = "Switched off once it is dead")] private SceneObject? m_glow;

    private HiveObject m_hiveObject = null!;

    protected override void OnCreated()
    {
        m_hiveObject = GetComponent<HiveObject>()!;
        this.CheckNotNull(m_hiveObject);
        m_hiveObject.Cleared += OnCleared;
        m_hiveObject.DestroyingStarted += OnDestroyingStarted;
        m_hiveObject.DestroyingFinished += OnDestroyingFinished;
        // The marker is told what is left of the time.
        m_hiveObject.Destroying += progress => m_explosionHelper.Evaluate(1 - progress);
    }

    protected override void OnStart() => m_explosionHelper.Hide();

    private void OnDestroyingStarted()
    {
        m_explosionHelper.SetPosition(Transform.Position);
        // hiveState is set by now, because the nest subscribes to its state changes after storing
        // it.
        m_explosionHelper.Show(m_hiveObject.hiveState!.explosionRadius);
    }

    private void OnDestroyingFinished()
    {
        m_explosionHelper.Hide();
        m_destroyTimeline?.SetActive(true);
        ShowDead();
    }

    private void OnCleared()
    {
        m_clearTimeline?.SetActive(true);
        ShowDead();
    }

    private void ShowDead()
    {
        // Just the mesh renderers go off. The object stays active, so its other components keep
        // working.
        foreach (var part in Object.GetComponentsInChildren<MeshRenderer>()) part.Enabled = false;
        m_husk?.SetActive(true);
        m_glow?.SetActive(false);
    }
}
