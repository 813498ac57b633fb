/*
 * Ties a badge object to one node of a shared tree, showing it while that node is active. The path
 * comes from authored steps, to which a screen may add run-time ids through Init. Binding finds
 * the node, takes over its state by subscription and clears its own flag if the node's condition
 * asks for that. When the controller brings another root, the same path is looked up there and the
 * subscription moves over.
 */
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;

/// <summary>Knows the root of the tree of badges. Another player brings another root.</summary>
public interface IIndicatorsController
{
    ReadOnlyReactiveProperty<ReactiveTreeIndicator?> baseTreeIndicator { get; }
}

/// <summary>Shows its object while one node of the badge tree is active.</summary>
public sealed class IndicatorView : Component
{
    [Authored(Meaning = "The badge")]
    private SceneObject? m_indicatorObject;

    [Authored(Meaning = "The way to the node, without the root")]
    private List<IndicatorNodesEnum> m_orderedTreeIndicatorsPath = [];

    [Authored(Meaning = "Only the node itself counts, not what lies below it")]
    private bool m_isOwnOnly;

    [Authored(Meaning = "The way ends in ids known only at run time: the screen calls Init")]
    private bool m_isNeedInit;

    [Authored(Meaning = "Gives the node the condition below")]
    private bool m_isNeedRewriteCondition;

    [Authored(Meaning = "What clears the node's own flag")]
    private TreeIndicatorSelfResolveCondition m_resolveCondition;

    private IIndicatorsController? m_indicatorsController;
    private List<string>? m_orderedStringPath;
    /// <summary>
    /// The one live subscription. It is disposed before each new binding, or an old node would go
    /// on switching the badge.
    /// </summary>
    private IDisposable? m_binding;

    public ReactiveTreeIndicator? indicator { get; private set; }

    /// <summary>
    /// The start value matters only if the last node of the path doesn't exist yet.
    /// </summary>
    public void Init(IEnumerable<string> extraIds, bool startValue = false)
    {
        m_orderedStringPath = [.. GetAuthoredPath(), .. extraIds];
        Bind(startValue);
    }

    /// <summary>Finds the same node in the tree of the moment, and hands the old one's condition on to it.</summary>
    public void Reinit()
    {
        m_binding?.Dispose();
        // No path means that Init hasn't been called yet, so there is no node to look for.
        if (m_orderedStringPath == null) return;
        // If no node was bound before, the authored condition is used.
        var condition = indicator?.resolveCondition ?? m_resolveCondition;
        indicator = FindNode(false);
        if (indicator == null) return;
        indicator.resolveCondition = condition;
        Follow(indicator);
    }

    public void DisableIndicatorIfNeeded() => Resolve(TreeIndicatorSelfResolveCondition.ON_VIEW_ENABLE);

    public void SetIndicatorSceneObject(bool isShown) => m_indicatorObject.OrNull()?.SetActive(isShown);

    protected override void OnWake()
    {
        // The tree of this moment is bound below; later ones replace it.
        Hold(GetController().baseTreeIndicator.Skip(1).Subscribe(_ => Reinit()));
        if (m_isNeedInit) return;
        m_orderedStringPath ??= [.. GetAuthoredPath()];
        Bind(false);
    }

    protected override void OnEnable() => DisableIndicatorIfNeeded();

    protected override void OnDisable() => Resolve(TreeIndicatorSelfResolveCondition.ON_VIEW_DISABLE);

    protected override void OnDestroy() => m_binding?.Dispose();

    private void Bind(bool startValue)
    {
        m_binding?.Dispose();
        indicator = FindNode(startValue);
        if (indicator == null) return;
        if (m_isNeedRewriteCondition) indicator.resolveCondition = m_resolveCondition;
        Follow(indicator);
        // OnEnable may have run before there was a node, so its clearing is made up for here.
        DisableIndicatorIfNeeded();
    }

    /// <summary>
    /// Subscribing delivers the current value at once, so the badge is right without waiting for a
    /// change.
    /// </summary>
    private void Follow(ReactiveTreeIndicator node) =>
        m_binding = (m_isOwnOnly ? node.isSelfIndicatorActive : node.isIndicatorActive).Subscribe(SetIndicatorSceneObject);

    private ReactiveTreeIndicator? FindNode(bool startValue)
    {
        var root = GetController().baseTreeIndicator.CurrentValue;
        // An empty path stands for the root itself. Without a root the result is null and callers
        // bind nothing.
        return m_orderedStringPath is { Count: > 0 } path ? root?.GetChildById(path, startValue) : root;
    }

    private void Resolve(TreeIndicatorSelfResolveCondition moment)
    {
        // Clears the node's own flag only: a badge that counts what lies below stays lit while a
        // child is active.
        if (indicator != null && indicator.resolveCondition.HasFlag(moment)) indicator.SetSelfIndicatorStatus(false);
    }

    private IIndicatorsController GetController() => m_indicatorsController ??= ServiceLocator.Get<IIndicatorsController>();

    private IEnumerable<string> GetAuthoredPath() => m_orderedTreeIndicatorsPath.Select(node => node.GetStringPath());
}
