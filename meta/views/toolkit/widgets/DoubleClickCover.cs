using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>For a moment after its window came up, nothing under the pointer can be pressed: a double click means what it hit first.</summary>
public sealed class DoubleClickCover : Component
{
    private const double PAUSE = 0.4;

    [Authored(Meaning = "Takes the press")] private SceneObject m_cover = null!;

    private double m_cameUpAt;

    protected override void OnEnable()
    {
        m_cameUpAt = Time.RealNow;
        m_cover.Transform.Position = new Vector3(Input.PointerPosition, 0);
        m_cover.SetActive(true);
    }

    protected override void OnUpdate()
    {
        if (Time.RealNow >= m_cameUpAt + PAUSE) m_cover.SetActive(false);
    }
}
