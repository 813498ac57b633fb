using System.Globalization;
using System.Text;

namespace Quarry.App.Drive;

/// <summary>A line of a script: a word that says what to do, and its values.</summary>
public sealed record ScriptLine(int Number, string Text, string[] Words)
{
    public string Verb => Words[0];

    public int Count => Words.Length - 1;

    public string Value(int index) =>
        index < Count ? Words[index + 1] : throw new ScriptException(this, "a value is missing");

    public float Amount(int index) =>
        float.TryParse(Value(index), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new ScriptException(this, $"\"{Value(index)}\" is not a number");
}

/// <summary>A line that can't be read.</summary>
public sealed class ScriptException(ScriptLine line, string reason) : Exception($"line {line.Number}: {line.Text}\n  {reason}");

public static class Script
{
    public static IEnumerable<ScriptLine> Read(IEnumerable<string> lines)
    {
        (List<ScriptLine> Lines, int Times)? repeated = null;
        foreach (var line in ReadPlain(lines))
        {
            if (line.Verb == "repeat")
            {
                repeated = ([], (int)line.Amount(0));
            }
            else if (line.Verb == "end" && repeated is var (block, times))
            {
                for (; times > 0; times--)
                {
                    foreach (var again in block) yield return again;
                }
                repeated = null;
            }
            else if (repeated == null)
            {
                yield return line;
            }
            else
            {
                repeated.Value.Lines.Add(line);
            }
        }
    }

    private static IEnumerable<ScriptLine> ReadPlain(IEnumerable<string> lines)
    {
        var number = 0;
        foreach (var text in lines)
        {
            number++;
            var words = Split(text);
            if (words.Length > 0 && !words[0].StartsWith('#')) yield return new ScriptLine(number, text.Trim(), words);
        }
    }

    /// <summary>With the lines of the scripts that it plays in between; numbers count them all.</summary>
    public static IEnumerable<ScriptLine> ReadFile(string file)
    {
        return Read(WithOthers(File.ReadLines(file), Path.GetDirectoryName(file) ?? ""));
    }

    /// <summary>Each line only when it is asked for.</summary>
    public static IEnumerable<ScriptLine> ReadLive(Stream input) => Read(WithOthers(ReadLines(input), ""));

    /// <summary>
    /// One byte at a time: a reader with a buffer would also take what follows a "restart", and those lines are for the next game.
    /// </summary>
    private static IEnumerable<string> ReadLines(Stream input)
    {
        var line = new List<byte>();
        while (input.ReadByte() is var next and >= 0)
        {
            line.Add((byte)next);
            if (next != '\n') continue;
            yield return Encoding.UTF8.GetString([.. line]);
            line.Clear();
        }
        yield return Encoding.UTF8.GetString([.. line]);
    }

    /// <param name="folder">Where the scripts lie that these lines play.</param>
    private static IEnumerable<string> WithOthers(IEnumerable<string> lines, string folder)
    {
        return lines.SelectMany(line => Split(line) switch
        {
            ["play", var other] => Other(other),
            ["play", var other, var picture] => Other(other).TakeWhile(l => Split(l) is not ["shot", var name] || name != picture),
            _ => [line],
        });

        IEnumerable<string> Other(string name)
        {
            var file = Path.Combine(folder, name);
            return WithOthers(File.ReadLines(file), Path.GetDirectoryName(file) ?? "");
        }
    }

    /// <summary>Words are parted by spaces; quotes hold a word with spaces together.</summary>
    private static string[] Split(string text)
    {
        var words = new List<string>();
        var word = new StringBuilder();
        var (quoted, any) = (false, false);
        foreach (var c in text)
        {
            if (c == '"')
            {
                quoted = !quoted;
                any = true;
            }
            else if (char.IsWhiteSpace(c) && !quoted)
            {
                if (any) words.Add(word.ToString());
                word.Clear();
                any = false;
            }
            else
            {
                word.Append(c);
                any = true;
            }
        }
        if (any) words.Add(word.ToString());
        return [.. words];
    }
}
