/*
 * Turns an arrow at the player's position towards a target on each late update. `SetTarget`
 * chooses the target and `Show` or `Hide` switches the whole object, while the update itself
 * switches only the arrow view, so it keeps running and can show the arrow again.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>An arrow on the ground round the player that points to where he should go.</summary>
[ClassOrder(1100)]
public sealed class TutorialTargetDirectionHelper : KeelBehaviour
{
    [Authored(Meaning = "Nearer than this it is of no use")] private float m_minVisibleDistance = 1;

    [Authored(Meaning = "How much farther from him it lies where his body would be before it")] private float m_distanceBehindHim = 1;

    [Authored] private SceneObject m_arrowView = null!;

    private Transform? m_target;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public void SetTarget(Transform target) => m_target = target;

    protected override void OnLateUpdate()
    {
        if (!m_target.IsAlive()) return;
        // Measured before `Flat`, so a difference in height counts towards the distance.
        var way = m_target.Position - playerCharacter.pos;
        // Cutscenes show no hints.
        var isWanted = way.LengthSquared() >= m_minVisibleDistance.Pow2() && cameraProvider.currentCamera.ShowsHints;
        m_arrowView.SetActive(isWanted);
        if (!isWanted) return;
        way = way.Flat().Normalized();
        // 1 when the way leads straight away from the camera, 0 when it leads sideways or towards
        // it. At 60 degrees it is 0.5, which with the default distance moves the arrow half a unit
        // ahead.
        var behindHim = MathF.Max(0, Vector3.Dot(way, cameraProvider.currentCamera.Transform.Forward.Flat().Normalized()));
        Transform.Position = playerCharacter.pos + way * (behindHim * m_distanceBehindHim);
        Transform.Rotation = Rotations.Look(way, Vector3.UnitY);
    }
}
