using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>One object for each level.</summary>
public sealed class UpgradableEnvironmentSwitcher : BaseUpgradableEnvironmentStatus
{
    [Authored(Meaning = "Puts what is shown to this object's place")] private bool m_resetPosition;
    [Authored(Meaning = "From level 0; the last one stands for all higher levels")] private List<SceneObject> m_levelViews = [];

    protected override void OnSkinChanged() => Show();

    protected override void OnUpgraded() => Show();

    protected override void OnLoaded() => Show();

    private void Show()
    {
        foreach (var view in m_levelViews) view?.SetActive(false);
        var index = Math.Min(m_environmentView.state!.level, m_levelViews.Count - 1);
        if (index < 0 || m_levelViews[index] is not { } shown) return;
        shown.SetActive(true);
        if (m_resetPosition) shown.Transform.LocalPosition = Vector3.Zero;
    }
}
