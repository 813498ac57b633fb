using Quarry.Engine;

namespace Quarry.App.Pages;

/// <summary>A key as pages know it.</summary>
/// <param name="Name">What it means.</param>
/// <param name="Code">Where it is.</param>
/// <param name="Number">Its old number, by which many pages still ask.</param>
internal readonly record struct PageKey(string Name, string Code, int Number)
{
    private static readonly Dictionary<Key, PageKey> s_keys = Make();

    /// <summary>All but Escape, which means "back" in the game and must never be a page's.</summary>
    public static IReadOnlyDictionary<Key, PageKey> All => s_keys;

    private static Dictionary<Key, PageKey> Make()
    {
        var keys = new Dictionary<Key, PageKey>
        {
            [Key.Space] = new(" ", "Space", 32),
            [Key.Enter] = new("Enter", "Enter", 13),
            [Key.Tab] = new("Tab", "Tab", 9),
            [Key.Backspace] = new("Backspace", "Backspace", 8),
            [Key.Delete] = new("Delete", "Delete", 46),
            [Key.Home] = new("Home", "Home", 36),
            [Key.End] = new("End", "End", 35),
            [Key.PageUp] = new("PageUp", "PageUp", 33),
            [Key.PageDown] = new("PageDown", "PageDown", 34),
            [Key.Left] = new("ArrowLeft", "ArrowLeft", 37),
            [Key.Up] = new("ArrowUp", "ArrowUp", 38),
            [Key.Right] = new("ArrowRight", "ArrowRight", 39),
            [Key.Down] = new("ArrowDown", "ArrowDown", 40),
            [Key.LeftShift] = new("Shift", "ShiftLeft", 16),
            [Key.RightShift] = new("Shift", "ShiftRight", 16),
        };
        for (var key = Key.A; key <= Key.Z; key++) keys[key] = new PageKey(key.ToString().ToLowerInvariant(), "Key" + key, 'A' + (key - Key.A));
        for (var key = Key.D0; key <= Key.D9; key++)
            keys[key] = new PageKey((key - Key.D0).ToString(), "Digit" + (key - Key.D0), '0' + (key - Key.D0));
        return keys;
    }
}
