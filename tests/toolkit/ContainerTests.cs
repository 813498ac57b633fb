/*
 * Checks the dependency container: which properties it fills, how long its objects live, and what
 * it reports when a registration is missing, circular or ambiguous. The small private classes are
 * the object graphs that the tests register and resolve. Messages of the engine's log are gathered
 * in m_log, so a test can tell a reported problem from a thrown one. The last tests bring in
 * scenes, where the container is set up by a starter component and finds objects by path.
 */
using KeelDI;
using Quarry.Engine;

namespace Quarry.Toolkit.Tests;

public class ContainerTests
{
    private readonly KeelContainer m_container;
    private readonly List<string> m_log = [];

    public ContainerTests()
    {
        // The constructor runs before each test, as xUnit makes a new instance for it, and so
        // gives each one a fresh loop, log sink and container.
        GameLoop.Reset();
        EngineLog.Sink = line => m_log.Add($"{line.Type}: {line.Message}");
        m_container = new KeelContainer();
    }

    private interface IThing;

    private class Thing : IThing, IDisposable, IInitializable
    {
        /// <summary>
        /// Shared by all instances and tests, so a test that counts sets it to 0 first.
        /// </summary>
        public static int Disposed;
        public bool IsInitialized { get; private set; }

        public void Initialize() => IsInitialized = true;

        public void Dispose() => Disposed++;
    }

    private class Base
    {
        /// <summary>
        /// Reflection on a derived type doesn't show the private setter of a base class, so a
        /// container that uses it has to examine the base itself to fill this.
        /// </summary>
        [Dependency] public IThing? First { get; private set; }
    }

    private sealed class User : Base
    {
        [Dependency("named")] internal IThing? Second { get; private set; }
        [Dependency] public IResolver<IThing> Later { get; private set; } = null!;
        [Dependency] public IWeakResolver<User> Weak { get; private set; } = null!;
        /// <summary>
        /// Has no setter, so it is expected to stay null without making the resolution of User
        /// fail.
        /// </summary>
        [Dependency] public IThing? Unset { get; }
    }

    private sealed class A
    {
        [Dependency] public B? Other { get; set; }
    }

    private sealed class B
    {
        [Dependency] public A? Other { get; set; }
    }

    private sealed class Endless
    {
        [Dependency] public Endless? Next { get; set; }
    }

    private sealed class Parametrised
    {
        [Param] public int Count { get; set; }
        [Param] public string? Name { get; set; }
    }

    private sealed class NeedsA
    {
        [Dependency] public A? A { get; set; }
    }

    [Fact]
    public void Marked_properties_of_all_base_classes_are_filled()
    {
        m_container.RegisterSingleton<IThing, Thing>().RegisterType<IThing, Thing>("named").RegisterSingleton<User>();
        var user = m_container.Resolve<User>();
        Assert.Same(m_container.Resolve<IThing>(), user.First);
        // The named registration is separate from the unnamed singleton, although both map IThing
        // to Thing.
        Assert.NotSame(user.First, user.Second);
        Assert.Same(user.First, user.Later.Resolve());
        Assert.Same(user, user.Weak.Resolve());
        Assert.Null(user.Unset);
        Assert.True(((Thing)user.First!).IsInitialized);
    }

    [Fact]
    public void Weak_resolution_creates_nothing()
    {
        m_container.RegisterSingleton<Thing>();
        Assert.Null(m_container.TryResolve<Thing>());
        var thing = m_container.Resolve<Thing>();
        Assert.Same(thing, m_container.TryResolve<Thing>());
    }

    [Fact]
    public void A_missing_registration_names_the_way_to_it()
    {
        // B is left out on purpose. The message then lists the way from the inside out: B is
        // wanted by A:Other, and A by NeedsA:A.
        m_container.RegisterSingleton<NeedsA>().RegisterSingleton<A>();
        var error = Assert.Throws<ContainerException>(() => m_container.Resolve<NeedsA>());
        Assert.Equal($"Can't resolve type {typeof(B).FullName} for {typeof(A).FullName}:Other for {typeof(NeedsA).FullName}:A", error.Message);
        Assert.Equal(
            $"Can't resolve type {typeof(B).FullName} registered with name \"\"",
            Assert.Throws<ContainerException>(() => m_container.ResolveByName<B>("")).Message);
    }

    [Fact]
    public void Two_that_need_each_other_are_wired_and_reported_once()
    {
        m_container.RegisterSingleton<A>().RegisterSingleton<B>();
        var a = m_container.Resolve<A>();
        // While A is being filled, B is made and asks for A in turn. It has to get the unfinished
        // instance, not a second one, for the circle to close.
        Assert.Same(a, a.Other!.Other);
        Assert.StartsWith("Error: Circular dependency found: Type: " + typeof(A).FullName, Assert.Single(m_log));
    }

    [Fact]
    public void An_endless_chain_of_new_objects_fails_instead_of_the_process()
    {
        // RegisterType makes a new object for each request, so no existing instance can close the
        // circle. The container must stop by itself, because .NET can't catch a stack overflow.
        m_container.RegisterType<Endless>();
        Assert.Throws<ContainerException>(() => m_container.Resolve<Endless>());
    }

    [Fact]
    public void Parameters_go_by_name_first_then_by_type()
    {
        // The 3 finds Count by its type. A null has no type to go by, so it has to be given with a
        // name.
        var made = m_container.BuildUp(new Parametrised(), 3, new Param("Name", null));
        Assert.Equal((3, null), (made.Count, made.Name));
        // Both 3 and 4 would fit Count, and the container must refuse to choose.
        var error = Assert.Throws<ContainerException>(() => m_container.BuildUp(new Parametrised(), 3, 4, "x"));
        Assert.StartsWith("Many assignable parameters were found for ", error.Message);
    }

    [Fact]
    public void Objects_live_as_long_as_their_registration_says()
    {
        Thing.Disposed = 0;
        m_container.RegisterSingleton<Thing>("scene", LifeTime.Scene).RegisterSingleton<Thing>("global").RegisterSingleton<Thing>("external", LifeTime.External);
        var scene = m_container.ResolveByName<Thing>("scene");
        m_container.ResolveByName<Thing>("global");
        m_container.ResolveByName<Thing>("external");
        Scenes.Replace("next", []);
        // Only the object with scene lifetime goes with the scene; the global and the external one
        // stay.
        Assert.Equal(1, Thing.Disposed);
        Assert.NotSame(scene, m_container.ResolveByName<Thing>("scene"));
        m_container.Dispose();
        // One was disposed with the scene. The second scene object and the global one make it 3,
        // while the external one is left to its owner.
        Assert.Equal(3, Thing.Disposed);
    }

    private sealed class Fails : IDisposable
    {
        public void Dispose() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void One_failing_dispose_does_not_keep_the_others_alive()
    {
        Thing.Disposed = 0;
        // The failing object is registered beside a good one, and its exception must neither leave
        // Dispose nor keep the good one from being disposed.
        m_container.RegisterInstance(new Fails()).RegisterInstance(new Thing());
        m_container.Dispose();
        Assert.Equal(1, Thing.Disposed);
    }

    private sealed class Holder
    {
        [Dependency] public IThing? Thing { get; set; }
    }

    [Fact]
    public void Something_short_lived_in_something_long_lived_is_reported()
    {
        m_container.RegisterSingleton<IThing, Thing>(LifeTime.Scene).RegisterSingleton<Holder>();
        // The injection is carried out all the same; the mismatch is only logged. Holder outlives
        // the scene and would keep a Thing that is disposed with it.
        Assert.NotNull(m_container.Resolve<Holder>().Thing);
        Assert.StartsWith("Error: You are trying to inject the object with lifetime = Scene {", Assert.Single(m_log));
    }

    private sealed class Starter : EngineStarter
    {
        protected override void SetupContainer(KeelContainer container) =>
            container.RegisterInstance("text").RegisterSceneObject<Probe>("Panel/Probe");
    }

    private sealed class Probe : KeelBehaviour
    {
        [Dependency] public string Text { get; private set; } = null!;
        public string? SeenWhenCreated;

        /// <summary>
        /// Copies the injected value at this moment, so the test can see whether injection came
        /// before creation.
        /// </summary>
        protected override void OnCreated() => SeenWhenCreated = Text;
    }

    private sealed class Finder : KeelBehaviour
    {
        [Dependency] public Probe Probe { get; private set; } = null!;
    }

    [Fact]
    public void Scene_components_are_injected_whoever_wakes_first()
    {
        EngineStarter.Reset();
        var finder = SceneObject.CreateTemplate("Finder");
        finder.AddComponent<Finder>();
        var panel = SceneObject.CreateTemplate("Panel");
        var probe = SceneObject.CreateTemplate("Probe");
        // An inactive object doesn't get its OnCreated yet, but it must still be found by its path
        // and injected.
        probe.SetActive(false);
        probe.AddComponent<Probe>();
        probe.Transform.SetParent(panel.Transform);
        var starter = SceneObject.CreateTemplate("Starter");
        starter.AddComponent<Starter>();

        // The finder stands before the starter that sets up the container, so its dependency has
        // to be filled whatever the order of waking.
        Scenes.Replace("boot", [finder, panel, starter]);

        var found = finder.GetComponent<Finder>()!.Probe;
        // Text is there already while SeenWhenCreated is still null: the probe was injected
        // without being woken.
        Assert.Equal(("text", null), (found.Text, found.SeenWhenCreated));
        probe.SetActive(true);
        Assert.Equal("text", found.SeenWhenCreated);
        EngineStarter.Reset();
    }

    [Theory]
    [InlineData("B", "A/B")]
    [InlineData("/A", "A")]
    [InlineData("A/*", "A/C")]
    [InlineData("A/*/D", "A/C/D")]
    [InlineData("/B", "Can't find root game object \"/B\"")]
    [InlineData("A/D", "Can't find game object at \"/A/D\"")]
    [InlineData("A//B", "Invalid path: A//B")]
    [InlineData("*", "Path can't start with symbol \"*\"!")]
    public void Paths_lead_through_names_and_masks(string path, string expected)
    {
        var a = new SceneObject("A");
        new SceneObject("B", a.Transform).SetActive(false);
        new SceneObject("D", new SceneObject("C", a.Transform).Transform);
        string found;
        try
        {
            found = new MaskFinder().Find(path).Path;
        }
        catch (ContainerException e)
        {
            found = e.Message;
        }
        Assert.Equal(expected, found);
    }
}
