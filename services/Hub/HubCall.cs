using System.Text.Json;

namespace Quarry.Services.Hub;

/// <summary>One call of a player who is signed in. Whatever it changes in the player is kept and told when it succeeds.</summary>
public sealed class HubCall(HubPlayer player, HubConfigs configs, JsonObject body, long now, Random chance)
{
    public HubPlayer Player => player;

    public PlayerModel Model => player.Model;

    public HubConfigs Configs => configs;

    public JsonObject Body => body;

    /// <summary>Unix seconds.</summary>
    public long Now => now;

    public Random Chance => chance;

    /// <summary>The caller's network address.</summary>
    public string Visitor { get; init; } = "";

    /// <summary>The hash of the password that the call brought.</summary>
    public string? PasswordHash { get; init; }

    /// <summary>The call's own arguments.</summary>
    public T Read<T>() => Parse<T>(body["data"]);

    public static T Parse<T>(JsonNode? arguments)
    {
        try
        {
            return arguments.Deserialize<T>(HubJson.Options) ?? throw new Refusal("WRONG_REQUEST");
        }
        catch (JsonException)
        {
            throw new Refusal("WRONG_REQUEST");
        }
    }
}
