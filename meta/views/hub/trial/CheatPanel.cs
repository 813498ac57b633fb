using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Holds the tools for testers, out of the way until they are wanted.</summary>
public sealed class CheatPanel : TestBuildWidget
{
    [Authored] private Toggle m_cheatsOnToggle = null!;
    [Authored] private SceneObject m_contentHolder = null!;

    protected override void Begin() => m_cheatsOnToggle.Changed += m_contentHolder.SetActive;
}
