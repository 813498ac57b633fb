using Quarry.Engine.Drawing;

namespace Quarry.Engine;

/// <summary>The system's clipboard; without a window, one that only this program sees.</summary>
public static class Clipboard
{
    private static string s_own = "";

    public static string Text
    {
        get => Window.IsOpen ? Window.ReadClipboard() : s_own;
        set
        {
            s_own = value;
            if (Window.IsOpen) Window.WriteClipboard(value);
        }
    }
}
