using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>How far a background download is. The order of its keys is the order in which they are fetched.</summary>
public sealed class AddressableLoadQueueInfo(IReadOnlyList<string> keys)
{
    private readonly ReactiveProperty<bool> m_isFinished = new(false);
    private readonly ReactiveProperty<int> m_currentDependencyIndex = new(0);
    private readonly ReactiveProperty<float> m_currentDependencyProgress = new(0);
    private readonly ReactiveProperty<long> m_currentDependencySize = new(0);

    public ReadOnlyReactiveProperty<bool> isFinished => m_isFinished;

    public ReadOnlyReactiveProperty<int> currentDependencyIndex => m_currentDependencyIndex;

    /// <summary>0 to 1 of the present key.</summary>
    public ReadOnlyReactiveProperty<float> currentDependencyProgress => m_currentDependencyProgress;

    /// <summary>Bytes that the present key needed when its turn came.</summary>
    public ReadOnlyReactiveProperty<long> currentDependencySize => m_currentDependencySize;

    public IReadOnlyList<string> sortedDependenciesKeys { get; } = keys;

    public void SetupDependencyInfo(int index)
    {
        m_currentDependencyIndex.Value = index;
        m_currentDependencySize.Value = Assets.DownloadSize(sortedDependenciesKeys[index]);
        m_currentDependencyProgress.Value = 0;
    }

    public void UpdateCurrentDependencyProgress(float value) => m_currentDependencyProgress.Value = value;

    /// <summary>Ends the queue, also when something couldn't be fetched. The next queue may try again.</summary>
    public void Finish() => m_isFinished.Value = true;
}
