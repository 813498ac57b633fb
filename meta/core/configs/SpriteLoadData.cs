using Newtonsoft.Json;
using Quarry.Engine;

namespace Ambervale.Lodestar.DataModel;

/// <summary>A picture from the net. It is kept on the device until it expires or nobody wants it any more.</summary>
public sealed class SpriteLoadData
{
    private const int DaysToKeep = 7;

    public string key = "";
    public string url = "";

    /// <summary>Pictures that the game shows outlive those of the hub.</summary>
    public bool usedByHost;

    [JsonIgnore] public DateTime? m_expireTime;
    [JsonIgnore] public int m_launchCountWithoutAccess;

    public SpriteLoadData() : this(null) { }

    public SpriteLoadData(DateTime? expireTime) => m_expireTime = expireTime ?? Time.UtcNow.ToLocalTime().AddDays(DaysToKeep);

    public void MakeAccess() => m_launchCountWithoutAccess = 0;

    public void IncreaseLaunchCountWithoutAccess() => m_launchCountWithoutAccess++;
}
