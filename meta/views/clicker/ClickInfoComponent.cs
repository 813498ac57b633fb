using System.Numerics;
using Ambervale.Lodestar.Helpers.ScriptableObjects;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>What a tap brought, for a moment. How it moves is authored.</summary>
public sealed class ClickInfoComponent : Component
{
    [Authored] private Label m_expField = null!;
    [Authored(Meaning = "Seconds until it is gone")] private float m_destroyDelay = 0.6f;
    [Authored(Meaning = "The next one each time that a tap brings twice as much")] private ColorsLibrary m_colours = null!;
    [Authored(Meaning = "What takes on that colour")] private List<SceneObject> m_coloured = [];

    public void SetExpCount(int count)
    {
        m_expField.Text = $"+{count}";
        var colour = m_colours.colors[Math.Min(BitOperations.Log2((uint)Math.Max(count, 1)), m_colours.colors.Count - 1)].color;
        foreach (var graphic in m_coloured.Select(o => o.GetComponent<Graphic>()!)) graphic.Color = colour.WithAlpha(graphic.Color.A);
    }

    /// <summary>Shows what the last few taps brought together, instead of what this one brought.</summary>
    public void ShowSum(int count) => m_expField.Text = $"+{count}";

    /// <summary>Hides the number, since that of a later tap includes it.</summary>
    public void HideCount() => m_expField.Text = "";

    /// <summary>Taps are for nothing until the rewards are taken.</summary>
    public void ShowFull() => m_expField.Text = ServiceLocator.Get<ILocalizationService>().GetStringById("ui_clicker_full");

    protected override void OnStart() => DestroyLater().Forget(this);

    private async Task DestroyLater()
    {
        await Wait.RealSeconds(m_destroyDelay, this);
        Object.Destroy();
    }
}
