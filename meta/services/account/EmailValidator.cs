using System.Text.RegularExpressions;

namespace Ambervale.Lodestar.Services;

/// <summary>Whether a text can be the address of a mailbox, for the account screens and the support form.</summary>
public static partial class EmailValidator
{
    private const int MAX_PART_LENGTH = 64;

    public static bool IsValidEmail(string? _email)
    {
        if (string.IsNullOrWhiteSpace(_email) || !Address().IsMatch(_email) || _email.Contains("--", StringComparison.Ordinal)) return false;
        var parts = _email.Split('@');
        var labels = parts[1].Split('.')[..^1];
        return parts.All(p => p.Length <= MAX_PART_LENGTH) && IsWellFramed(parts[0]) && labels.All(IsWellFramed);
    }

    private static bool IsWellFramed(string part) => part.Trim('.', '-') == part;

    [GeneratedRegex(@"^[a-zA-Z0-9._%+-]+@([a-zA-Z0-9-]+\.)+[a-zA-Z]{2,}\z")]
    private static partial Regex Address();
}
