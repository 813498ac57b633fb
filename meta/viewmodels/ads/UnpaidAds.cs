using Quarry.Engine.Files;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Films that the player has watched to their end and closed, and that the server hasn't answered for yet. They are on disk from that
/// moment on, since the line can break and the game can end.
/// </summary>
internal sealed class UnpaidAds(IModel model)
{
    /// <summary>Another player of this machine isn't paid for them.</summary>
    private string Key => "lodestar/unpaidAds/" + model.accountId.Value;

    public AdSuccessShowedData? First => Read().FirstOrDefault();

    public void Add(AdSuccessShowedData shown)
    {
        var all = Read();
        if (!all.Exists(a => IsSame(a, shown))) Write([.. all, shown]);
    }

    public void Remove(AdSuccessShowedData shown)
    {
        var all = Read();
        if (all.RemoveAll(a => IsSame(a, shown)) > 0) Write(all);
    }

    private static bool IsSame(AdSuccessShowedData one, AdSuccessShowedData other) =>
        (one.m_metaAdId, one.m_validationId) == (other.m_metaAdId, other.m_validationId);

    private List<AdSuccessShowedData> Read() =>
        Preferences.GetString(Key) is { Length: > 0 } text && JsonStaticProxy.DeserializeObject<List<AdSuccessShowedData>>(text) is { } all
            ? all
            : [];

    private void Write(List<AdSuccessShowedData> all)
    {
        if (all.Count > 0) Preferences.Set(Key, JsonStaticProxy.SerializeObject(all)!);
        else Preferences.Delete(Key);
        Preferences.Save();
    }
}
