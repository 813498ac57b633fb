namespace Ambervale.Lodestar.DataModel;

/// <summary>The chest that the player is looking at.</summary>
public sealed class FullGachaData
{
    public string m_id = "";
    public string m_key = "";
    public GachaConfig? m_config;
    public GachaUiConfig? m_uiConfig;
}
