namespace Quarry.Engine;

/// <summary>Remembers which object of a template file has which id, also in every clone.</summary>
public sealed class TemplateIds : Component
{
    [Authored] internal Dictionary<string, SceneObject> Objects { get; set; } = [];

    /// <summary>The object with an id of the template that made this one, or null.</summary>
    public static SceneObject? Find(SceneObject root, string id) =>
        root.GetComponent<TemplateIds>()?.Objects.GetValueOrDefault(id).OrNull();
}
