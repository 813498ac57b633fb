using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Helpers.ScriptableObjects;

/// <summary>A colour under a name of its own.</summary>
public sealed class ColorObject : DataAsset
{
    [Authored] public Color color { get; private set; }
}

/// <summary>Colours that belong together.</summary>
public sealed class ColorsLibrary : DataAsset
{
    [Authored] public List<ColorObject> colors { get; private set; } = [];

    [Authored(Meaning = "Brighter than white")] public List<ColorObject> hdrColors { get; private set; } = [];

    [Authored(Meaning = "For what glows")] public List<ColorObject> emissionColors { get; private set; } = [];
}
