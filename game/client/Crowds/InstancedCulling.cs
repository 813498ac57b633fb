/*
 * Keeps one bounding sphere for each unit of BakedAnimSystem and turns the CullingGroup's answers
 * into the unit's isVisible. Sphere and unit share a number, the unit's index in the system's
 * list. Changes arrive through OnStateChanged, while Update moves the spheres each frame and
 * repairs visibility after a removal. A disabled unit counts as unseen whatever the camera sees.
 */
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Culling;

/// <summary>Tells the units of a crowd whether the camera in use sees them.</summary>
public sealed class InstancedCulling : IInitializable, IDisposable
{
    private readonly CullingGroup m_cullingGroup = new() { Spheres = new BoundingSphere[BakedAnimSystem.PREPARED_INSTANCES_COUNT] };
    private bool m_isStale;

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private BakedAnimSystem instanceSystem { get; set; } = null!;

    public void Initialize()
    {
        m_cullingGroup.Changed += OnStateChanged;
        cameraProvider.CameraChanged += OnCameraChanged;
        // The event tells only of later changes, so the present camera is taken over by hand.
        OnCameraChanged();
    }

    public void Dispose()
    {
        cameraProvider.CameraChanged -= OnCameraChanged;
        m_cullingGroup.Dispose();
    }

    public void Update()
    {
        var units = instanceSystem.instances;
        // Units move, and after a removal they also shift in the list, so each sphere is written
        // again every frame.
        for (var i = 0; i < units.Count; i++) m_cullingGroup.Spheres[i] = new BoundingSphere(units[i].m_position, units[i].cullingRadius);
        if (!m_isStale) return;
        // When a unit is removed, those behind it in the list get new numbers without any event, so all are checked anew.
        m_isStale = false;
        foreach (var unit in units) unit.isVisible = IsVisible(unit);
    }

    public void AddBoundingSphere(BakedAnimInstance unit)
    {
        var count = m_cullingGroup.Count;
        if (count == m_cullingGroup.Spheres.Length)
        {
            var spheres = m_cullingGroup.Spheres;
            // Resize puts a new array into the local variable, so it must be assigned back. The
            // first growth goes from 1000 to 2000.
            Array.Resize(ref spheres, count * 2);
            m_cullingGroup.Spheres = spheres;
        }
        m_cullingGroup.Spheres[count] = new BoundingSphere(unit.Transform.Position, unit.cullingRadius);
        m_cullingGroup.Count = count + 1;
        unit.isVisible = unit.IsActiveAndEnabled && m_cullingGroup.IsVisible(count);
    }

    public void RemoveBoundingSphere()
    {
        // It doesn't matter which unit left: the last number is dropped, and the next Update
        // writes the others into their new places.
        m_cullingGroup.Count--;
        m_isStale = true;
    }

    public bool IsVisible(BakedAnimInstance unit) => unit.IsActiveAndEnabled && m_cullingGroup.IsVisible(instanceSystem.IndexOf(unit));

    private void OnCameraChanged() => m_cullingGroup.Camera = cameraProvider.currentCamera;

    private void OnStateChanged(int index, bool isVisible)
    {
        var unit = instanceSystem.instances[index];
        unit.isVisible = isVisible && unit.IsActiveAndEnabled;
    }
}
