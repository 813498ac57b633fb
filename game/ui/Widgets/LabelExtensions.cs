using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public static class LabelExtensions
{
    /// <summary>Shows a text of the interface, or takes no room while there is nothing to say.</summary>
    public static void ShowWord(this Label? label, string? key)
    {
        label?.Object.SetActive(key != null);
        if (key != null) label?.Key = key;
    }
}
