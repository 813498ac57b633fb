using AV.Q4.Shared.Configs.Checking;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Everything that can be told about the authored content before somebody plays it: scenes, templates and data that can't
/// be read, names that lead nowhere, and layouts that don't fit their scenes.
/// </summary>
public static class GameCheck
{
    /// <summary>For programs that only read: the engine without a window, and all packed content.</summary>
    public static void Prepare()
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote"));
        Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote", "Hub"));
    }

    /// <param name="source">The folder of authored files; what was packed of it must be known to <see cref="Assets"/>.</param>
    /// <returns>All mistakes by file and line; files are named from the folder around the content.</returns>
    public static List<ContentException> Run(string source)
    {
        source = Path.GetFullPath(source);
        var unreadable = GapCheck.FindUnreadable(source).ToList();
        // Everything that names something in such a file would be blamed as well.
        if (unreadable.Count > 0) return Sort(unreadable, source);
        var (places, lessons) = (new PlaceCheck(source), new LessonCheck(source));
        var (required, animators) = (new RequiredCheck(source), new AnimatorCheck(source));
        var inspect = places.Look + (Action<string, object>)lessons.Look + required.Look + animators.Look;
        List<ContentException> mistakes =
        [
            .. ContentCheck.Run(source, inspect),
            .. ConfigCheck.RunOnFolder(source)
                .Select(m => new ContentException(Path.Combine(source, m.File), m.Line, m.Record.Length == 0 ? m.Reason : $"{m.Record}: {m.Reason}")),
            .. NameCheck.Run(source),
            .. HubCheck.Run(source),
            .. places.Compare(),
            .. lessons.Compare(),
            .. required.Mistakes,
            .. animators.Compare(),
        ];
        return Sort(mistakes, source);
    }

    /// <summary>What looks like a slip, though it may be right: something new also has names that nothing else knows yet.</summary>
    public static List<ContentException> FindSlips(string source)
    {
        source = Path.GetFullPath(source);
        return GapCheck.FindUnreadable(source).Any() ? [] : Sort([.. new SpellingCheck(source).Run(), .. GapCheck.Run(source)], source);
    }

    private static List<ContentException> Sort(List<ContentException> mistakes, string source)
    {
        var around = Path.GetDirectoryName(source)!;
        return
        [
            .. mistakes.Select(m => new ContentException(Path.GetRelativePath(around, m.File).Replace('\\', '/'), m.Line, m.Reason))
                .DistinctBy(m => m.Message).OrderBy(m => m.File, StringComparer.Ordinal).ThenBy(m => m.Line),
        ];
    }
}
