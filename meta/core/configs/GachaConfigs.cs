namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>A chest that the player opens for a currency.</summary>
public sealed class GachaConfig
{
    public string id = "";
    public GachaOpenParams? opening;
}

/// <summary>The price of one opening.</summary>
public sealed class GachaOpenParams
{
    public string currencyId = "";
    public int amount;
}

public sealed class GachaUiConfig
{
    public string id = "";
    public string chestKey = "crystal";
    public bool canBeSkiped;
    public string spawnSingleKey = "singleSpawnDefault";
    public string spawnSingleSkipKey = "singleSkipSpawnDefault";
    public string spawnMultipleKey = "multipleSpawnDefault";
    public string spawnMultipleSkipKey = "multipleSkipSpawnDefault";
    public Dictionary<string, GachaUiRarityData> rarityParams = [];

    /// <summary>Whether the chest can be opened once, and ten times at a go.</summary>
    public bool available1;
    public bool available10;
    public bool showInfo;
}

public sealed class GachaUiRarityData
{
    public string popupLocaleId = "";

    /// <summary>Percent.</summary>
    public float dropChance;
}
