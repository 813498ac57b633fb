using R3;

namespace Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;

/// <summary>
/// A node of the badge tree: active while its own flag is set or anything below it is active, so that a badge deep in
/// the tree lights up everything on the way to it.
/// </summary>
public sealed class ReactiveTreeIndicator
{
    private readonly ReactiveProperty<bool> m_isIndicatorActive = new();
    private readonly ReactiveProperty<bool> m_isSelfIndicatorActive;
    private readonly List<ReactiveTreeIndicator> m_children = [];
    private readonly CompositeDisposable m_disposable = [];

    public ReactiveTreeIndicator(string id, bool isSelfActive, TreeIndicatorSelfResolveCondition condition)
    {
        (this.id, resolveCondition) = (id, condition);
        m_isSelfIndicatorActive = new ReactiveProperty<bool>(isSelfActive);
        m_disposable.Add(m_isSelfIndicatorActive.Subscribe(_ => Recalculate()));
    }

    public ReactiveTreeIndicator(TreeIndicatorData data) : this(data.m_id, data.m_isSelfActive, data.m_resolveCondition)
    {
        foreach (var child in data.m_children ??= []) AddChild(new ReactiveTreeIndicator(child));
    }

    public string id { get; set; }

    public TreeIndicatorSelfResolveCondition resolveCondition { get; set; }

    public ReadOnlyReactiveProperty<bool> isIndicatorActive => m_isIndicatorActive;

    public ReadOnlyReactiveProperty<bool> isSelfIndicatorActive => m_isSelfIndicatorActive;

    public IReadOnlyList<ReactiveTreeIndicator> children => m_children;

    public void SetSelfIndicatorStatus(bool isActive) => m_isSelfIndicatorActive.Value = isActive;

    /// <summary>Does nothing when a child of that id exists.</summary>
    public void AddChild(ReactiveTreeIndicator child)
    {
        if (m_children.Exists(c => c.id == child.id)) return;
        m_children.Add(child);
        m_disposable.Add(child.isIndicatorActive.Subscribe(_ => Recalculate()));
    }

    /// <summary>Ends the child with all below it.</summary>
    public void RemoveChild(ReactiveTreeIndicator child)
    {
        if (!m_children.Remove(child)) return;
        child.DeleteIndicator();
        Recalculate();
    }

    public ReactiveTreeIndicator GetChildById(string id) => GetOrAddChild(id, false);

    /// <summary>Follows the path from here and adds what is missing.</summary>
    /// <param name="startValue">The own flag of the last node, if it is new.</param>
    public ReactiveTreeIndicator? GetChildById(IReadOnlyList<string?>? path, bool startValue = false)
    {
        ReactiveTreeIndicator? found = null;
        for (var i = 0; i < path?.Count; i++)
        {
            if (path[i] is not { } step) return null;
            found = (found ?? this).GetOrAddChild(step, startValue && i == path.Count - 1);
        }
        return found;
    }

    /// <summary>Ends the whole subtree. Its values stay, but nothing reacts to them any more.</summary>
    public void DeleteIndicator()
    {
        foreach (var child in m_children) child.DeleteIndicator();
        m_children.Clear();
        m_disposable.Dispose();
    }

    public TreeIndicatorData ConvertToTreeIndicatorData() => new()
    {
        m_id = id,
        m_isSelfActive = m_isSelfIndicatorActive.Value,
        m_resolveCondition = resolveCondition,
        m_children = [.. m_children.Select(c => c.ConvertToTreeIndicatorData())],
    };

    private ReactiveTreeIndicator GetOrAddChild(string id, bool startValue)
    {
        if (m_children.Find(c => c.id == id) is { } known) return known;
        var child = new ReactiveTreeIndicator(id, startValue, TreeIndicatorSelfResolveCondition.NONE);
        AddChild(child);
        return child;
    }

    private void Recalculate() =>
        m_isIndicatorActive.Value = m_isSelfIndicatorActive.Value || m_children.Exists(c => c.m_isIndicatorActive.Value);
}
