namespace AV.Q4.Shared.Configs.Checking;

/// <summary>
/// Loads the configs as the game does, and finds what loading can't: links between files, layouts and texts that lead
/// nowhere, and values that pass alone but break play together. Names every mistake at once.
/// </summary>
public static class ConfigCheck
{
    /// <param name="read">The text of a file below the content folder, such as "Configs/Shop.json"; null if there is none.</param>
    public static IReadOnlyList<ConfigMistake> Run(Func<string, string?> read)
    {
        var files = new ConfigFiles(read);
        Links.Check(files);
        FixedRecords.Check(files);
        TextRules.Check(files);
        SettingsRules.Check(files);
        ItemRules.Check(files);
        FightRules.Check(files);
        QuestRules.Check(files);
        LocationRules.Check(files);
        LayoutRules.Check(files);
        // A missing file was reported above; loading would only report it again.
        if (files.AreReadable) LoadingRules.Check(files);
        return [.. files.Mistakes.OrderBy(m => m.File, StringComparer.Ordinal).ThenBy(m => m.Line)];
    }

    public static IReadOnlyList<ConfigMistake> RunOnFolder(string contentFolder) => Run(name =>
        Path.Combine(contentFolder, name) is var path && File.Exists(path) ? File.ReadAllText(path) : null);
}

/// <summary>One mistake, shown in the form in which builds show errors.</summary>
public sealed record ConfigMistake(string File, int Line, string Record, string Reason)
{
    public override string ToString() => $"{File}({Line}): {Record}: {Reason}";
}
