using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Carousel;

/// <summary>How a chest presents itself. Chests of events bring their own picture.</summary>
public sealed class GachaCarouselImage : IAuthoredRecord
{
    [Authored(Meaning = "Key of the chest")] public string gachaId { get; set; } = "";

    [Authored(Meaning = "Address of the picture")] public string bannerAssetPath { get; set; } = "";

    [Authored(Meaning = "Key of the hub's text for its name")] public string nameLocale { get; set; } = "";
}

/// <summary>Which badges belong to a chest, one node each.</summary>
public sealed class GachaCarouselIndicator : IAuthoredRecord
{
    [Authored(Meaning = "Key of the chest")] public string gachaId { get; set; } = "";

    [Authored] public List<IndicatorNodesEnum> orderedTreeIndicatorsPath { get; set; } = [];
}
