/*
 * Sums the player's bonuses by kind and lays them out in rows. The profile's running buffs and
 * those of selected items are joined into one list, the kinds found in it are looked up and
 * ordered, and each gets its percentage. The result is cut into slices, which the rows hand on to
 * their cells.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>What everything that helps the player adds up to: bonuses that run for a while, and those of what he wears.</summary>
public sealed class BuffStatisticView : Component
{
    [Authored] private List<BuffStatisticRow> m_buffStatisticRows = [];
    /// <summary>
    /// Should not exceed the number of cells in a row, because a row leaves out what it has no cell
    /// for.
    /// </summary>
    [Authored] private int m_buffsInRow = 4;

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();
    private static ProfileViewModel m_profileViewModel => ServiceLocator.Get<ProfileViewModel>();

    protected override void OnWake()
    {
        Hold(m_profileViewModel.buffs.ObserveAddRange().Subscribe(_ => UpdateBuffs()));
        Hold(m_avatarViewModel.avatarItemsHandler.onAvatarItemsChangedCommand.Subscribe(_ => UpdateBuffs()));
    }

    protected override void OnEnable() => UpdateBuffs();

    private void UpdateBuffs()
    {
        // The subscriptions can fire while the view is hidden; that work is skipped, and OnEnable
        // catches up.
        if (!Object.ActiveInHierarchy) return;
        var configs = BuffConfigs.Read(nameof(BuffStatisticView));
        // An item carries its buffs as dictionary keys, so each id is wrapped in a BuffModel to be
        // joined with the running ones. Two selected items with the same buff yield two entries.
        var worn = m_avatarViewModel.avatarItemsHandler.avatarItems.Where(i => i.m_isSelected)
            .SelectMany(i => i.m_itemModel.buffs?.Keys ?? Enumerable.Empty<string>()).Select(id => new BuffModel { id = id });
        var active = m_profileViewModel.buffs.Concat(worn).ToList();
        // What belongs to a group whose id begins with that of another one counts for both.
        var bonuses = active.Select(b => configs.FindStatistic(b.id)).OfType<BuffStatisticUIConfig>().Distinct().OrderBy(s => s.order)
            .Select(s => (Statistic: s, Percentage: BuffCalculateHelper.CalculateBuffs(active.Where(b => Belongs(b, s)), configs.buffs, s))).ToList();
        // With 4 to a row and 6 bonuses, the first row gets four, the second two, and any further
        // row an empty list, which hides it.
        for (var i = 0; i < m_buffStatisticRows.Count; i++) m_buffStatisticRows[i].Init([.. bonuses.Skip(i * m_buffsInRow).Take(m_buffsInRow)]);

        static bool Belongs(BuffModel buff, BuffStatisticUIConfig statistic) => buff.id.StartsWith(statistic.id, StringComparison.Ordinal);
    }
}

public sealed class BuffStatisticRow : Component
{
    [Authored] private List<AvatarBuffStatisticView> m_avatarBuffStatisticViews = [];

    public void Init(List<(BuffStatisticUIConfig Statistic, int Percentage)> bonuses)
    {
        Object.SetActive(bonuses.Count > 0);
        for (var i = 0; i < m_avatarBuffStatisticViews.Count; i++)
        {
            // A cell past the end is hidden but keeps its old content until a later Init fills it
            // again.
            m_avatarBuffStatisticViews[i].Object.SetActive(i < bonuses.Count);
            if (i < bonuses.Count) m_avatarBuffStatisticViews[i].Init(bonuses[i].Statistic, bonuses[i].Percentage);
        }
    }
}

/// <summary>One kind of bonus with its sum.</summary>
public sealed class AvatarBuffStatisticView : Component
{
    [Authored] private AddressableIconView m_iconView = null!;
    [Authored] private Label m_increaseField = null!;

    public void Init(BuffStatisticUIConfig statistic, int percentage)
    {
        m_iconView.Init(statistic.icon, ServiceLocator.Get<IFetchService>());
        m_increaseField.Text = new ComplexValueData(percentage.ToString(), statistic.prefixLocaleId, statistic.postfixLocaleId).Write();
    }
}
