/*
 * Checks the object pools: in what state objects come back, when a limited pool gives nothing, and
 * how a wrong template is treated. The helper Pool builds a template with a Marker and a pool
 * component that uses it. Marker depends on a string from the container, so a test registers one
 * before it takes objects from such a pool. Instances are injected on the way out of the pool, and
 * the caller has to show those that come back hidden.
 */
using System.Numerics;
using AV.Q4.Client;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Toolkit.Tests;

public class PoolTests : ToolkitTest
{
    private sealed class Marker : KeelBehaviour
    {
        [Dependency] public string Text { get; private set; } = "";
    }

    private sealed class MarkerPool : UniversalPool<Marker>;

    private sealed class FewMarkers : LimitedUniversalPool<Marker>;

    private static T Pool<T>(Transform? shape = null, bool active = true) where T : Component, new()
    {
        var template = SceneObject.CreateTemplate("Marker", shape);
        template.AddComponent<Marker>();
        template.SetActive(active);
        // A pool for rectangles needs a RectTransform itself, so that its instances have a parent
        // to be placed in.
        var pool = new SceneObject("Pool", null, shape == null ? null : new RectTransform()).AddComponent<T>();
        Author(pool, "template", template);
        return pool;
    }

    [Fact]
    public void What_was_released_comes_back_hidden_and_oldest_first()
    {
        Container.RegisterInstance("injected");
        var pool = Pool<MarkerPool>();
        var (first, second) = (pool.GetObject()!, pool.GetObject()!);
        Assert.Equal((pool.Transform, "injected"), (first.Transform.Parent, first.Text));
        first.Transform.SetParent(null);
        first.Transform.Position = new Vector3(1, 2, 3);
        // The pool moves away while the object is outside. Release must bring the object back
        // under the pool without changing its place in the world.
        pool.Transform.Position = new Vector3(9, 9, 9);

        pool.Release(first);
        pool.Release(second);

        Assert.Equal((pool.Transform, new Vector3(1, 2, 3)), (first.Transform.Parent, first.Transform.Position));
        Assert.Same(first, pool.GetObject());
        Assert.False(first.Object.ActiveSelf);
        // An object destroyed before its release must not be handed out again.
        second.Object.Destroy();
        pool.Release(second);
        Assert.NotSame(second, pool.GetObject());
    }

    [Fact]
    public void A_hidden_template_gives_instances_that_can_be_set_up_before_they_are_shown()
    {
        Container.RegisterInstance("injected");
        // The template is inactive, so its copies aren't woken on creation, yet the dependency
        // must be filled by the time the caller gets one.
        Assert.Equal("injected", Pool<MarkerPool>(active: false).GetObject()!.Text);
    }

    [Fact]
    public void Rectangles_keep_their_place_within_the_parent()
    {
        Container.RegisterInstance("");
        var pool = Pool<MarkerPool>(new RectTransform());
        var marker = pool.GetObject()!;
        var rect = (RectTransform)marker.Transform;
        // Elsewhere is shifted by 500. Unlike a plain transform, a rectangle has to keep its
        // anchored position on release; keeping its place in the world would carry that shift into
        // it.
        rect.SetParent(new SceneObject("Elsewhere", null, new RectTransform { AnchoredPosition = new Vector2(500, 0) }).Transform, keepWorld: false);
        rect.AnchoredPosition = new Vector2(7, 8);
        pool.Release(marker);
        Assert.Equal(new Vector2(7, 8), rect.AnchoredPosition);
    }

    [Fact]
    public void A_limited_pool_has_nothing_more_to_give_until_something_is_released()
    {
        Container.RegisterInstance("");
        var pool = Pool<FewMarkers>();
        var only = pool.GetObject();
        // Without a warm-up the limited pool makes a single object and then gives null, so callers
        // have to check the result.
        Assert.Null(pool.GetObject());
        pool.Release(only);
        Assert.Same(only, pool.GetObject());

        var warm = Pool<FewMarkers>();
        // The warm-up sets the limit: three objects are there to take, and the fourth request
        // gives null.
        warm.WarmUp(3);
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => warm.GetObject() != null));
    }

    [Fact]
    public void A_template_that_does_not_fit_is_reported_and_dropped()
    {
        var pool = new SceneObject("Pool").AddComponent<MarkerPool>();
        // This template has no Marker. The pool reports that, drops the template and then reports
        // that it has none, so GetObject gives null.
        Author(pool, "template", SceneObject.CreateTemplate("Other"));
        GameLoop.RunFrame(0.1f);
        Assert.Equal(["Error: Current template not contain required component", "Error: [Engine] m_template not set!"], Logged.Where(l => l.StartsWith("Error")));
        Assert.Null(pool.GetObject());
    }
}
