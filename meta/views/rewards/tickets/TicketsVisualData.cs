using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>What a currency looks like in flight, and where its counter is.</summary>
public sealed class TicketsVisualData : IAuthoredRecord
{
    [Authored(Meaning = "Id of the currency, or \"experience\"")] public string id { get; set; } = "";

    [Authored] public Sprite picture { get; set; } = null!;

    [Authored(Meaning = "Where the tickets go")] public RectTransform target { get; set; } = null!;
}
