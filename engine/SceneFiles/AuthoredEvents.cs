using System.Globalization;
using System.Reflection;

namespace Quarry.Engine;

/// <summary>
/// Calls that an author attached to an event: each names a component and one of its marked operations. Code can
/// listen too. Everything runs in order, and one failing call doesn't keep the others from running.
/// </summary>
public sealed class AuthoredEvents : IAuthoredRecord
{
    private Action? m_listeners;

    [Authored] public List<AuthoredCall> Calls { get; set; } = [];

    public void Add(Action listener) => m_listeners += listener;

    public void Remove(Action listener) => m_listeners -= listener;

    /// <summary>Removes what code added; authored calls stay.</summary>
    public void RemoveAll() => m_listeners = null;

    public void Invoke()
    {
        foreach (var call in Calls.ToArray()) Run(call.Invoke);
        foreach (var listener in Delegate.EnumerateInvocationList(m_listeners)) Run(listener);
    }

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }
}

/// <summary>One call: the target's operation marked with <see cref="AuthoredActionAttribute"/>, with at most one constant.</summary>
public sealed class AuthoredCall : IAuthoredRecord
{
    [Authored] public SceneObject? Target { get; set; }

    [Authored(Meaning = "Component.Operation, or just the operation where only one component has it")]
    public string Do { get; set; } = "";

    [Authored] public string Value { get; set; } = "";

    public void Invoke()
    {
        if (!Target.IsAlive()) return;
        if (Find(Target, Do) is not var (component, operation))
        {
            EngineLog.Error($"There is no operation \"{Do}\" to call.", Target);
            return;
        }
        var parameters = operation.GetParameters();
        operation.Invoke(component, parameters.Length == 0 ? null : [Convert(parameters[0].ParameterType)]);
    }

    public static (Component Component, MethodInfo Operation)? Find(SceneObject target, string name)
    {
        var (wanted, operation) = name.Split('.') is [var c, var o] ? (c, o) : (null, name);
        foreach (var component in target.Components)
        {
            if (wanted != null && component.GetType().Name != wanted) continue;
            foreach (var method in component.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            {
                if (method.Name == operation && method.GetParameters().Length <= 1 && method.IsDefined(typeof(AuthoredActionAttribute), true))
                {
                    return (component, method);
                }
            }
        }
        return null;
    }

    private object Convert(Type type) => type.IsEnum
        ? Enum.Parse(type, Value)
        : System.Convert.ChangeType(Value, type, CultureInfo.InvariantCulture);
}
