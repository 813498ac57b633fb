using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>What fields for mailed codes have in common, and the line that says where the mail went.</summary>
internal static class CodeField
{
    private const int LENGTH = 4;

    /// <summary>Cuts off what is too long; the field then tells of the rest as another change.</summary>
    /// <returns>Whether it did.</returns>
    public static bool Cut(TextField input)
    {
        if (input.Text.Length <= LENGTH) return false;
        input.Text = input.Text[..LENGTH];
        return true;
    }

    public static string WriteMessage(string message, Quarry.Engine.Drawing.Color color, string? email) =>
        $"{message} <color=#{color.ToHex()}>{email}</color>";
}
