using System.Globalization;

namespace Quarry.Services;

/// <summary>What goes wrong on purpose, for one server or one of its host names.</summary>
public sealed record Fault
{
    public static readonly Fault None = new();

    /// <summary>Every reply comes this much later.</summary>
    public TimeSpan Delay { get; init; }

    /// <summary>Every request is answered with "503 Service Unavailable".</summary>
    public bool Refuse { get; init; }

    /// <summary>Every request is answered with "403 Forbidden".</summary>
    public bool Forbid { get; init; }

    /// <summary>Reads are refused, writes work.</summary>
    public bool RefuseReads { get; init; }

    /// <summary>The connection breaks in the middle of the reply.</summary>
    public bool Cut { get; init; }

    /// <summary>Bodies arrive complete in themselves, but with their last bytes missing.</summary>
    public bool WrongSize { get; init; }

    public bool Maintenance { get; init; }

    /// <summary>The next POST is refused with this status, such as "RETRY"; null for none.</summary>
    public string? Answer { get; init; }

    /// <summary>0 is as fast as it goes.</summary>
    public int BytesPerSecond { get; init; }

    /// <summary>Reads switches such as "delay=2.5 refuse".</summary>
    public static Fault Parse(string switches)
    {
        var fault = None;
        foreach (var word in switches.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word.StartsWith("answer=", StringComparison.Ordinal))
            {
                fault = fault with { Answer = word["answer=".Length..] };
                continue;
            }
            var (name, value) = word.Split('=', 2) is [var n, var v] ? (n, double.Parse(v, CultureInfo.InvariantCulture)) : (word, 1);
            fault = name switch
            {
                "delay" => fault with { Delay = TimeSpan.FromSeconds(value) },
                "refuse" => fault with { Refuse = true },
                "forbid" => fault with { Forbid = true },
                "refuse-reads" => fault with { RefuseReads = true },
                "cut" => fault with { Cut = true },
                "wrong-size" => fault with { WrongSize = true },
                "maintenance" => fault with { Maintenance = true },
                "bytes-per-second" => fault with { BytesPerSecond = (int)value },
                _ => throw new FormatException($"Unknown fault switch: {word}"),
            };
        }
        return fault;
    }
}
