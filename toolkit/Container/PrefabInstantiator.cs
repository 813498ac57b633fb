/*
 * Clones a scene object, or the object that holds a given component, and has the container inject
 * the components of the clone. The generic overloads lead to the untyped ones, which differ only
 * in how they clone, and Make does the rest. The result is of the template's kind: an object for
 * an object, the matching component for a component.
 */
using System.Numerics;
using Quarry.Engine;

namespace KeelDI;

/// <summary>Clones templates and injects the clones, plain components included. Templates are scene objects or components.</summary>
public interface IPrefabInstantiator
{
    object Instantiate(object template, params object?[] parameters);

    object Instantiate(object template, Transform parent, params object?[] parameters);

    object Instantiate(object template, Transform parent, bool instantiateInWorldSpace, params object?[] parameters);

    object Instantiate(object template, Vector3 position, Quaternion rotation, params object?[] parameters);

    object Instantiate(object template, Vector3 position, Quaternion rotation, Transform? parent, params object?[] parameters);

    /// <summary>
    /// The cast to object picks the untyped overload; without it the call would bind to this
    /// generic method again and never end.
    /// </summary>
    T Instantiate<T>(T template, params object?[] parameters) where T : class => (T)Instantiate((object)template, parameters);

    T Instantiate<T>(T template, Transform parent, params object?[] parameters) where T : class =>
        (T)Instantiate((object)template, parent, parameters);

    T Instantiate<T>(T template, Transform parent, bool instantiateInWorldSpace, params object?[] parameters) where T : class =>
        (T)Instantiate((object)template, parent, instantiateInWorldSpace, parameters);

    T Instantiate<T>(T template, Vector3 position, Quaternion rotation, params object?[] parameters) where T : class =>
        (T)Instantiate((object)template, position, rotation, parameters);

    T Instantiate<T>(T template, Vector3 position, Quaternion rotation, Transform? parent, params object?[] parameters) where T : class =>
        (T)Instantiate((object)template, position, rotation, parent, parameters);
}

internal sealed class PrefabInstantiator(KeelContainer container) : IPrefabInstantiator
{
    public object Instantiate(object template, params object?[] parameters) => Make(template, o => o.Clone(), parameters);

    public object Instantiate(object template, Transform parent, params object?[] parameters) => Make(template, o => o.Clone(parent), parameters);

    /// <summary>
    /// In world space the clone takes the position and rotation read from the template, else it is
    /// left to Clone(parent).
    /// </summary>
    public object Instantiate(object template, Transform parent, bool instantiateInWorldSpace, params object?[] parameters) =>
        instantiateInWorldSpace
            ? Make(template, o => o.Clone(o.Transform.Position, o.Transform.Rotation, parent), parameters)
            : Instantiate(template, parent, parameters);

    public object Instantiate(object template, Vector3 position, Quaternion rotation, params object?[] parameters) =>
        Make(template, o => o.Clone(position, rotation), parameters);

    public object Instantiate(object template, Vector3 position, Quaternion rotation, Transform? parent, params object?[] parameters) =>
        Make(template, o => o.Clone(position, rotation, parent), parameters);

    private object Make(object template, Func<SceneObject, SceneObject> clone, object?[] parameters)
    {
        var source = template as SceneObject ?? (template as Component)?.Object
            ?? throw new ContainerException($"{template.GetType().FullName} is neither a scene object nor a component");
        // The clone has components of its own, so the template is remembered by its place: the
        // third component, index 2, is answered by Components[2] of the clone. This needs both
        // lists to be in the same order. -1 stands for a scene object.
        var index = template is Component ? source.Components.ToList().IndexOf((Component)template) : -1;
        var made = clone(source);
        foreach (var component in made.GetComponentsInChildren<Component>())
        {
            // KeelBehaviour has a BuildUp of its own and is passed over, so the parameters don't
            // reach it from here.
            if (component is not (KeelBehaviour or Transform)) container.BuildUp(component, parameters);
        }
        return index < 0 ? made : made.Components[index];
    }
}
