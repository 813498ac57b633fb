namespace Quarry.Engine;

public sealed partial class SceneObject
{
    /// <summary>The first component of a class or interface on this very object.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in m_components)
        {
            if (component is T found && !component.IsDestroyed) return found;
        }
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (var component in m_components)
        {
            if (type.IsInstanceOfType(component) && !component.IsDestroyed) return component;
        }
        return null;
    }

    public List<T> GetComponents<T>() where T : class
    {
        var found = new List<T>();
        foreach (var component in m_components)
        {
            if (component is T match && !component.IsDestroyed) found.Add(match);
        }
        return found;
    }

    /// <summary>
    /// This object first, then its descendants, depth first. Inactive children are passed over unless asked for;
    /// activity counts within the searched subtree only, not above it.
    /// </summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (GetComponent<T>() is { } own) return own;
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[i].Object;
            if (!includeInactive && !child.m_activeSelf) continue;
            if (child.GetComponentInChildren<T>(includeInactive) is { } found) return found;
        }
        return null;
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return found;
    }

    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        foreach (var component in m_components)
        {
            if (component is T match && !component.IsDestroyed) found.Add(match);
        }
        // Whole scenes are searched, and an enumerator for each object would be garbage.
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[i].Object;
            if (includeInactive || child.m_activeSelf) child.GetComponentsInChildren(found, includeInactive);
        }
    }

    /// <summary>The nearest one on this object or above it.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
        {
            if (at.GetComponent<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>A descendant by its exact name, depth first, inactive ones included.</summary>
    public SceneObject? FindDescendant(string name)
    {
        foreach (var child in Children)
        {
            if (child.Object.Name == name) return child.Object;
            if (child.Object.FindDescendant(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>A descendant by a "/"-separated path of exact names, starting at the direct children.</summary>
    public SceneObject? FindChild(string path)
    {
        var at = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = at.Children.FirstOrDefault(c => c.Object.Name == name)?.Object;
            if (at == null) return null;
        }
        return at;
    }
}
