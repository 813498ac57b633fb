namespace Quarry.Engine;

/// <summary>Remembers which object of a template file has which id, also in every clone.</summary>
public sealed class TemplateIds : Component
{
    [Authored] internal Dictionary<string, SceneObject> Objects { get; set; } = [];

    /// <summary>
    /// The object with an id of the template that made this one, or null. "header.close" is what the template's own header calls
    /// "close". What stands in a model has its name for an id.
    /// </summary>
    public static SceneObject? Find(SceneObject root, string id)
    {
        if (root.GetComponent<TemplateIds>() is not { } ids) return root.FindDescendant(id);
        if (ids.Objects.GetValueOrDefault(id).OrNull() is { } found) return found;
        var dot = id.IndexOf('.');
        return dot > 0 && ids.Objects.GetValueOrDefault(id[..dot]).OrNull() is { } used ? Find(used, id[(dot + 1)..]) : null;
    }
}
