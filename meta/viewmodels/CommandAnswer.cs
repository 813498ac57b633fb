using System.Diagnostics.CodeAnalysis;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What every view model asks first when a call comes back.</summary>
internal static class CommandAnswer
{
    /// <param name="failure">How the message of a failed call begins.</param>
    /// <param name="command">Also there when the call failed, for whoever tells the player; null when it is another one.</param>
    /// <param name="message">What to log when the call failed.</param>
    public static bool Succeeded<T>(this BaseMetaCommand? answer, string failure, [NotNullWhen(true)] out T? command,
        out string message) where T : BaseMetaCommand
    {
        command = answer as T;
        message = command == null ? "Can`t cast command" : failure + command.errorMessage;
        return command is { restSuccess: true };
    }
}
