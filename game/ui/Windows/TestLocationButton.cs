/*
 * Looks up its button once and its label at each naming, even if the label is inactive.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>One place to go to.</summary>
public sealed class TestLocationButton : Component
{
    public Button button => field ??= GetComponent<Button>()!;

    public void SetLocationName(string name) => GetComponentInChildren<Label>(includeInactive: true)?.Text = name;
}
