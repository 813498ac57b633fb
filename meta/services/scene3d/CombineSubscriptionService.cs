using R3;

namespace Ambervale.Lodestar.Services.CombineSubscriptionServices;

/// <summary>
/// Gates by name. Counters wait behind them while a reward still flies towards them, and then jump to what they are by now.
/// </summary>
public interface ICombineSubscriptionService
{
    /// <summary>The source's latest value, for as long as the gate stands as wanted.</summary>
    Observable<T> CombinedProperty<T>(Observable<T> source, string flagId, bool triggerValue);

    void ChangeFlagValue(string flagId, bool value);

    void ChangeCurrencyFlagsValue(bool value);

    void ChangeProfileFlagsValue(bool value);

    /// <summary>A gate that several have closed opens when the last of them has disposed what he got here.</summary>
    IDisposable Close(params string[] flagIds);
}

public sealed class CombineSubscriptionService : ICombineSubscriptionService
{
    private readonly Dictionary<string, ReactiveProperty<bool>> m_flags = [];
    private readonly List<string> m_closed = [];

    public Observable<T> CombinedProperty<T>(Observable<T> source, string flagId, bool triggerValue) =>
        source.CombineLatest(GetOrCreateFlagProperty(flagId), (value, flag) => (value, flag))
            .Where(pair => pair.flag == triggerValue)
            .Select(pair => pair.value);

    public void ChangeFlagValue(string flagId, bool value) => GetOrCreateFlagProperty(flagId).Value = value;

    public void ChangeCurrencyFlagsValue(bool value)
    {
        ChangeFlagValue(ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT, value);
        ChangeFlagValue(ReactiveFlagConstants.CAN_CHANGE_AV_FIAT_COUNT, value);
    }

    public void ChangeProfileFlagsValue(bool value)
    {
        ChangeFlagValue(ReactiveFlagConstants.CAN_CHANGE_PROFILE_EXP_COUNT, value);
        ChangeFlagValue(ReactiveFlagConstants.CAN_CHANGE_PROFILE_LVL_COUNT, value);
    }

    public IDisposable Close(params string[] flagIds)
    {
        m_closed.AddRange(flagIds);
        foreach (var id in flagIds) ChangeFlagValue(id, false);
        return Disposable.Create(() =>
        {
            foreach (var id in flagIds) m_closed.Remove(id);
            foreach (var id in flagIds) ChangeFlagValue(id, !m_closed.Contains(id));
        });
    }

    /// <summary>Gates are open until somebody closes them.</summary>
    private ReactiveProperty<bool> GetOrCreateFlagProperty(string flagId) =>
        m_flags.TryGetValue(flagId, out var flag) ? flag : m_flags[flagId] = new ReactiveProperty<bool>(true);
}
