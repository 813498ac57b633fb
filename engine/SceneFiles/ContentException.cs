/*
 * Keeps file, line and reason apart from the message, so that ContentCheck can replace the address
 * with the file's path and sort by line.
 */
using System.Xml;
using System.Xml.Linq;

namespace Quarry.Engine;

/// <summary>A mistake in an authored file, with its place.</summary>
public sealed class ContentException(string file, int line, string reason) : Exception($"{file}({line}): {reason}")
{
    public string File { get; } = file;

    public int Line { get; } = line;

    public string Reason { get; } = reason;

    public static ContentException At(string file, XObject where, string reason) =>
        new(file, ((IXmlLineInfo)where).LineNumber, reason);
}
