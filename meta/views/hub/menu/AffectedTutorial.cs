using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>A tutorial that keeps a button closed, but for the steps that need it.</summary>
public sealed class AffectedTutorial : IAuthoredRecord
{
    [Authored(Meaning = "The tutorial's id")] public string TutorId { get; set; } = "";

    [Authored(Meaning = "Steps during which the button can be used")] public List<string> WhiteList { get; set; } = [];
}
