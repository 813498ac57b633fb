namespace Quarry.Engine;

/// <summary>Remembers which object of a template file has which id, also in every clone.</summary>
public sealed class TemplateIds : Component
{
    [Authored] internal Dictionary<string, SceneObject> Objects { get; set; } = [];

    /// <summary>The object with an id of the template that made this one, or null. What stands in a model has its name for an id.</summary>
    public static SceneObject? Find(SceneObject root, string id) =>
        root.GetComponent<TemplateIds>() is { } ids ? ids.Objects.GetValueOrDefault(id).OrNull() : root.FindDescendant(id);
}
