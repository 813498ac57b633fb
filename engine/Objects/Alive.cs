using System.Diagnostics.CodeAnalysis;

namespace Quarry.Engine;

public static class Alive
{
    /// <summary>
    /// The one test for "there and not destroyed". It also sees through interfaces, which a comparison with null can't.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? target) => target switch
    {
        null => false,
        Component component => !component.IsDestroyed,
        SceneObject sceneObject => !sceneObject.IsDestroyed,
        _ => true,
    };

    /// <summary>The object itself, or null once it was destroyed.</summary>
    public static T? OrNull<T>(this T? target) where T : class => target.IsAlive() ? target : null;
}
