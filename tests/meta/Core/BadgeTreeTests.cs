/*
 * Checks a tree of badge indicators, where a lit node also lights the nodes above it, and a view
 * that shows a node's state on a scene object. CreateRoot builds the base, hub and merge nodes
 * that the tests start from. The view gets its tree from the Owner registered in the service
 * locator, so its test resets that shared state first and later swaps trees through Owner.Root.
 */
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Quarry.Meta.Tests.Core;

public class BadgeTreeTests
{
    [Fact]
    public void A_badge_lights_up_the_way_to_it()
    {
        var root = CreateRoot();
        var merge = root.GetChildById(["hub", "merge"])!;
        var heard = new List<bool>();
        // Subscribing reports the current value at once, so the list begins with false. Setting
        // true twice adds just one entry.
        root.isIndicatorActive.Subscribe(heard.Add);
        merge.SetSelfIndicatorStatus(true);
        merge.SetSelfIndicatorStatus(true);
        Assert.True(root.GetChildById("hub").isIndicatorActive.CurrentValue);
        Assert.False(root.GetChildById("hub").isSelfIndicatorActive.CurrentValue);
        merge.SetSelfIndicatorStatus(false);
        Assert.Equal([false, true, false], heard);
    }

    [Fact]
    public void Paths_add_what_is_missing_and_the_tree_survives_as_data()
    {
        var root = CreateRoot();
        // The flag passed with a path is the state of a node that has to be created. It leaves an
        // existing node alone, as merge in the next check shows.
        Assert.True(root.GetChildById(["new", "leaf"], true)!.isSelfIndicatorActive.CurrentValue);
        Assert.False(root.GetChildById(["hub", "merge"], true)!.isSelfIndicatorActive.CurrentValue);
        Assert.Null(root.GetChildById([]));
        // A second child with a taken id changes nothing: the copy below still has one unlit hub
        // with its first resolve condition.
        root.AddChild(new ReactiveTreeIndicator("hub", true, TreeIndicatorSelfResolveCondition.NONE));
        var copy = new ReactiveTreeIndicator(root.ConvertToTreeIndicatorData());
        Assert.Equal(["hub", "new"], copy.children.Select(c => c.id));
        Assert.Equal([false, true], copy.children.Select(c => c.isIndicatorActive.CurrentValue));
        Assert.Equal(TreeIndicatorSelfResolveCondition.BY_CODE_CONDITION, copy.GetChildById("hub").resolveCondition);
    }

    [Fact]
    public void A_view_follows_its_node_into_the_next_tree()
    {
        GameLoop.Reset();
        ServiceLocator.Reset();
        var owner = new Owner();
        new SceneObject("Locator").AddComponent<ServiceLocator>().Register<IIndicatorsController>(owner);
        GameLoop.RunFrame(0.02f);
        var badge = new SceneObject("Badge");
        var view = new SceneObject("View").AddComponent<IndicatorView>();
        // The field is private, hence the reflection. It must be set before Init, whose effect on
        // the badge is checked next.
        typeof(IndicatorView).GetField("m_indicatorObject", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(view, badge);
        view.Init(["hub", "leaf"], true);
        Assert.True(badge.ActiveSelf);
        // This is set on the node of the first tree, but the last assertion reads the node of the
        // second, which goes out when the view is disabled.
        view.indicator!.resolveCondition = TreeIndicatorSelfResolveCondition.ON_VIEW_DISABLE;

        var next = CreateRoot();
        owner.Root.Value = next;
        Assert.False(badge.ActiveSelf);
        var merge = next.GetChildById(["hub", "leaf"])!;
        merge.SetSelfIndicatorStatus(true);
        Assert.True(badge.ActiveSelf);
        view.Object.SetActive(false);
        Assert.False(merge.isSelfIndicatorActive.CurrentValue);
    }

    private static ReactiveTreeIndicator CreateRoot()
    {
        var root = new ReactiveTreeIndicator("base", false, TreeIndicatorSelfResolveCondition.NONE);
        root.AddChild(new ReactiveTreeIndicator("hub", false, TreeIndicatorSelfResolveCondition.BY_CODE_CONDITION));
        // Called for its side effect: the lookup creates the missing merge node, unlit.
        root.GetChildById(["hub", "merge"]);
        return root;
    }

    private sealed class Owner : IIndicatorsController
    {
        public ReactiveProperty<ReactiveTreeIndicator?> Root { get; } = new(CreateRoot());

        public ReadOnlyReactiveProperty<ReactiveTreeIndicator?> baseTreeIndicator => Root;
    }
}
