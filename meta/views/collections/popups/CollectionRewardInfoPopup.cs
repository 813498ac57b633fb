using Ambervale.Lodestar.MVVM.Views.Engine.Popups;

namespace Ambervale.Lodestar.MVVM.Views.Popups;

/// <summary>What a level of a collection will bring.</summary>
public sealed class CollectionRewardInfoPopup : CollectionRewardPopup;
