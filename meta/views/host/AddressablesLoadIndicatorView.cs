/*
 * Shows an overlay with part number, part name and loaded size while a queue of content loads.
 * OnWake follows the service's current queue and passes each one to SetupView, which drops the
 * subscriptions to the previous queue and follows the new one until it is finished. In the hub's
 * own app the object destroys itself instead.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Shows over the host game how the hub's content comes in, part by part.</summary>
public sealed class AddressablesLoadIndicatorView : Component
{
    [Authored] private SceneObject m_viewObject = null!;
    [Authored] private Label m_partsProgressText = null!;
    [Authored] private Label m_currentPartProgressSizeText = null!;
    [Authored] private Label m_currentPartName = null!;

    private static IAddressableService m_addressableService => ServiceLocator.Get<IAddressableService>();

    /// <summary>
    /// Holds the subscriptions to one queue only; the one to the service is kept by Hold and
    /// outlives them.
    /// </summary>
    private CompositeDisposable m_queue = [];

    protected override void OnWake()
    {
        if (ExternalLibrariesConstants.isMetaApp)
        {
            // There is no game to show it over.
            Object.Destroy();
            return;
        }
        Hold(m_addressableService.currentAddressableLoadQueueInfo.Subscribe(SetupView));
    }

    protected override void OnDestroy() => m_queue.Dispose();

    private void SetupView(AddressableLoadQueueInfo? info)
    {
        m_queue.Dispose();
        // A disposed CompositeDisposable disposes at once whatever is added to it, so each queue
        // needs a new one.
        m_queue = [];
        // Null compared with false is false, so the overlay is hidden without a queue as well.
        m_viewObject.SetActive(info?.isFinished.CurrentValue == false);
        if (info == null || info.isFinished.CurrentValue) return;
        m_queue.Add(info.isFinished.Subscribe(isFinished => m_viewObject.SetActive(!isFinished)));
        m_queue.Add(info.currentDependencyIndex.Subscribe(index =>
        {
            // The index counts from zero: index 0 of 5 parts reads "1/5".
            m_partsProgressText.Text = $"{index + 1}/{info.sortedDependenciesKeys.Count}";
            // An index outside the list, or a key that isn't a string, gives an empty name.
            m_currentPartName.Text = info.sortedDependenciesKeys.ElementAtOrDefault(index) as string ?? "";
        }));
        m_queue.Add(info.currentDependencyProgress.Subscribe(progress =>
        {
            // Progress is a fraction of the part: 0.25 of 200 bytes counts as 50.
            var size = info.currentDependencySize.CurrentValue;
            m_currentPartProgressSizeText.Text = $"{FileSizeFormatter.Format((long)(size * progress))}/{FileSizeFormatter.Format(size)}";
        }));
    }
}
