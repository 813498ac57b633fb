namespace Quarry.Engine;

/// <summary>
/// Destroyed things leave every list at once, so that nobody meets them again in this frame;
/// their last callbacks run at its end.
/// </summary>
internal static class Destruction
{
    private static readonly List<Component> s_pending = [];

    /// <summary>While the program quits, objects get no disable callbacks: code would take them for the player closing windows.</summary>
    internal static bool Quitting { get; set; }

    public static void Request(SceneObject target)
    {
        if (target.IsDestroyed) return;
        target.Transform.Detach();
        Mark(target);
    }

    public static void Request(Component component)
    {
        if (component.IsDestroyed) return;
        if (component is Transform) throw new InvalidOperationException("A transform goes only with its object.");
        component.IsDestroyed = true;
        component.RefreshAttachment();
        component.Object.RemoveComponent(component);
        s_pending.Add(component);
    }

    public static void RunNow(SceneObject root)
    {
        Request(root);
        RunPending();
    }

    public static void RunPending()
    {
        // Last callbacks may destroy more.
        for (var i = 0; i < s_pending.Count; i++) s_pending[i].Finish(withDisable: !Quitting);
        s_pending.Clear();
    }

    public static void Reset()
    {
        s_pending.Clear();
        Quitting = false;
    }

    private static void Mark(SceneObject target)
    {
        target.IsDestroyed = true;
        foreach (var component in target.Components)
        {
            if (component.IsDestroyed) continue;
            component.IsDestroyed = true;
            component.RefreshAttachment();
            s_pending.Add(component);
        }
        foreach (var child in target.Children) Mark(child.Object);
    }
}
