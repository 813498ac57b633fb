using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService.Components;

/// <summary>Marks a canvas as the hub's own: it stays when the host's are hidden.</summary>
[ClassOrder(-100)]
public sealed class MetaCanvas : Component
{
    public Canvas? canvas { get; private set; }

    protected override void OnWake() => canvas = GetComponent<Canvas>();
}
