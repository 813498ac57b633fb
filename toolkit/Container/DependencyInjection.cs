/*
 * Fills one marked property from the container, either with a handle or with a resolved object.
 * InjectionPlan first tries TryGetReady and falls back to GetValue, which calls FindValue.
 */
using System.Reflection;

namespace KeelDI;

internal sealed class DependencyInjection : Injection
{
    private readonly ContainerKey m_key;
    private readonly Func<KeelContainer, object>? m_handle;
    private KeelContainer? m_readyIn;
    private int m_readyVersion;
    private Providers.IObjectProvider? m_provider;

    public DependencyInjection(PropertyInfo property, string? name) : base(property)
    {
        m_key = new ContainerKey(property.PropertyType, name);
        m_handle = Handles.For(property.PropertyType, name);
    }

    public override object? TryGetReady(KeelContainer container)
    {
        if (m_handle != null || container.IsResolving) return null;
        // Plans are shared by all containers, so the provider found is remembered for one
        // container and version. A missing one is remembered too, until a registration changes the
        // version.
        if (m_readyIn != container || m_readyVersion != container.Version)
        {
            (m_readyIn, m_readyVersion) = (container, container.Version);
            m_provider = container.FindPlain(m_key);
        }
        return m_provider?.Ready;
    }

    /// <summary>
    /// Passes an empty list, so the build-up's parameters don't reach the dependency.
    /// </summary>
    protected override object? FindValue(object target, KeelContainer container, object?[] parameters) =>
        m_handle != null ? m_handle(container) : container.Resolve(m_key, target, []);
}
