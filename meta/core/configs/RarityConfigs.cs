using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class RarityConfig
{
    public string id = "";
    public string localeId = "";
    public SerializableColor? frameUiColor;
    public SerializableColor? backgroundUiColor;

    /// <summary>Level, then what is coloured.</summary>
    public Dictionary<int, Dictionary<string, SerializableColor>> colorsByLevel = [];
}

public sealed class SerializableColor
{
    public float r;
    public float g;
    public float b;
    public float a;

    public Color GetColor() => new(r, g, b, a);
}

public sealed class ColorConfig
{
    public string id = "";
    public SerializableColor? rgba;
}

public sealed class MaterialConfig
{
    public string id = "";
    public string baseColor = "";
    public float smoothness;
    public float metallic;
    public float iMetallic;
}
