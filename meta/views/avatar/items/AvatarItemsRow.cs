/*
 * Fills the fixed cells of one table row from the start of the given list and hides the cells left
 * over, so a reused row keeps nothing old.
 */
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

public sealed class AvatarItemsRow : TableCell
{
    [Authored] private List<AvatarItemView> m_items = [];

    public void Init(IReadOnlyList<AvatarItemSetupData> items, Command<AvatarSelectItemData> selectCommand)
    {
        for (var i = 0; i < m_items.Count; i++)
        {
            if (i < items.Count) m_items[i].Init(items[i], selectCommand);
            else m_items[i].Hide();
        }
    }
}
