using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>Stands above the quests of one kind, and may say how many of them are done.</summary>
public sealed class QuestTypeCounter : TableCell
{
    [Authored] private Label? m_questsProgressText;

    public void Init(string text) => m_questsProgressText?.Text = text;
}
