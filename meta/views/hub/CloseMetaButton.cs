using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Gives the screen back to the game.</summary>
public sealed class CloseMetaButton : Component
{
    protected override void OnWake() => GetComponent<Button>()!.Clicked.Add(LodestarAPI.CloseMeta);
}
