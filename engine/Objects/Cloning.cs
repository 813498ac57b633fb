using System.Collections;
using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// Copies of whole subtrees with their authored values. References within the subtree point into the copy,
/// references out of it stay, run-time state starts fresh.
/// </summary>
public static class Cloning
{
    /// <summary>The copy wakes inside this call if the template is active and the parent (or the active scene) is.</summary>
    /// <param name="setUp">Runs on the finished copy before anything on it wakes.</param>
    public static SceneObject Clone(this SceneObject template, Transform? parent = null, Action<SceneObject>? setUp = null)
    {
        var copy = CloneTemplate(template);
        setUp?.Invoke(copy);
        Place(copy, parent);
        return copy;
    }

    /// <summary>Position and rotation are those in the world, whatever the parent.</summary>
    public static SceneObject Clone(
        this SceneObject template, Vector3 position, Quaternion rotation, Transform? parent = null, Action<SceneObject>? setUp = null)
    {
        var copy = CloneTemplate(template);
        copy.Transform.LocalPosition = parent == null ? position : parent.InverseTransformPoint(position);
        copy.Transform.LocalRotation = parent == null ? rotation : Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * rotation);
        setUp?.Invoke(copy);
        Place(copy, parent);
        return copy;
    }

    /// <summary>Clones the component's whole object and returns the same component of the copy.</summary>
    public static T Clone<T>(this T component, Transform? parent = null, Action<T>? setUp = null) where T : Component
    {
        var index = IndexOf(component);
        T? copied = null;
        component.Object.Clone(parent, copy =>
        {
            copied = (T)copy.Components[index];
            setUp?.Invoke(copied);
        });
        return copied!;
    }

    /// <summary>A copy outside of every scene.</summary>
    public static SceneObject CloneTemplate(SceneObject template)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(template, null, copies);
        foreach (var (original, made) in copies)
        {
            if (original is Component from and not Transform) CopyMembers(from, made, from.Class.Members, copies);
        }
        return copy;
    }

    /// <summary>A record of its own, with copies of everything it holds.</summary>
    internal static T Copy<T>(T record) where T : class, IAuthoredRecord => (T)CopyValue(record, [])!;

    private static int IndexOf(Component component)
    {
        for (var i = 0; i < component.Object.Components.Count; i++)
        {
            if (component.Object.Components[i] == component) return i;
        }
        throw new InvalidOperationException($"{component.GetType().Name} is gone from its object.");
    }

    private static void Place(SceneObject copy, Transform? parent)
    {
        if (parent == null) Scenes.Active.Add(copy);
        else copy.Transform.SetParent(parent, keepWorld: false);
    }

    private static SceneObject CopyTree(SceneObject from, Transform? parent, Dictionary<object, object> copies)
    {
        var copy = SceneObject.CreateTemplate(from.Name, from.Transform.CreateSame());
        copy.Layer = from.Layer;
        if (!from.ActiveSelf) copy.SetActive(false);
        if (parent != null) copy.Transform.SetParent(parent, keepWorld: false);
        copy.Transform.CopyPlacement(from.Transform);
        copies.Add(from, copy);
        copies.Add(from.Transform, copy.Transform);
        foreach (var component in from.Components)
        {
            if (component is Transform) continue;
            copies.Add(component, copy.AddComponent(component.GetType()));
        }
        foreach (var child in from.Children) CopyTree(child.Object, copy.Transform, copies);
        return copy;
    }

    private static void CopyMembers(object from, object to, IReadOnlyList<AuthoredMember> members, Dictionary<object, object> copies)
    {
        foreach (var member in members) member.Set(to, CopyValue(member.Get(from), copies));
    }

    private static object? CopyValue(object? value, Dictionary<object, object> copies)
    {
        switch (value)
        {
            case null or string or ValueType:
                return value;
            case SceneObject or Component:
                return copies.GetValueOrDefault(value, value);
            case IAuthoredRecord:
                {
                    var record = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
                    CopyMembers(value, record, AuthoredMember.Of(value.GetType()), copies);
                    return record;
                }
            case Array array:
                {
                    var copy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
                    for (var i = 0; i < array.Length; i++) copy.SetValue(CopyValue(array.GetValue(i), copies), i);
                    return copy;
                }
            case IList list:
                {
                    var copy = (IList)Activator.CreateInstance(list.GetType())!;
                    foreach (var item in list) copy.Add(CopyValue(item, copies));
                    return copy;
                }
            case IDictionary map:
                {
                    var copy = (IDictionary)Activator.CreateInstance(map.GetType())!;
                    foreach (DictionaryEntry entry in map) copy.Add(CopyValue(entry.Key, copies)!, CopyValue(entry.Value, copies));
                    return copy;
                }
            default:
                // Meshes, materials, sprites, data assets: shared by everyone.
                return value;
        }
    }
}
