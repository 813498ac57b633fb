/*
 * Covers the life of the static ServiceLocator instance and the lookup of services in a single
 * locator. Instance and game loop are shared by the whole process, so the constructor, which xUnit
 * runs before each test, resets both.
 */
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Core;

public class ServiceLocatorTests
{
    public ServiceLocatorTests()
    {
        GameLoop.Reset();
        ServiceLocator.Reset();
    }

    [Fact]
    public void Each_start_up_gets_a_fresh_locator_that_outlives_scenes()
    {
        var ready = 0;
        ServiceLocator.InstantiateServiceLocator(() => ready++);
        // The instance appears, and the callback runs, only with the next frame.
        Assert.Null(ServiceLocator.instance);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(1, ready);
        var first = ServiceLocator.instance!;
        // With a locator in place, a second start must not run its callback, or ready would be
        // 100, and an extra component loses its scene object.
        ServiceLocator.InstantiateServiceLocator(() => ready = 100);
        var second = new SceneObject("Second");
        second.AddComponent<ServiceLocator>();
        GameLoop.RunFrame(0.02f);
        Scenes.Replace("Next", []);
        Assert.Equal((1, true, first), (ready, second.IsDestroyed, ServiceLocator.instance));
        Assert.True(first.IsAlive());

        first.Register("old");
        ServiceLocator.Reset();
        ServiceLocator.InstantiateServiceLocator(() => ready++);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(2, ready);
        // The service "old" belonged to the first locator and must not survive the reset.
        Assert.Throws<InvalidOperationException>(() => ServiceLocator.instance!.Resolve<string>());
    }

    [Fact]
    public void Services_are_found_by_the_type_they_were_registered_under()
    {
        var locator = new SceneObject("Locator").AddComponent<ServiceLocator>();
        var counted = 0;
        // The later registration under a type wins, and the factory runs anew for each Resolve,
        // hence the versions 1 and 2.
        locator.Register<IComparable>("a").Register<IComparable>("b").Register(() => new Version(++counted, 0));
        Assert.Equal("b", locator.Resolve<IComparable>());
        Assert.Equal((1, 2), (locator.Resolve<Version>().Major, locator.Resolve<Version>().Major));
        // Only the registered type counts: "b" is a string but was registered as IComparable.
        var missing = Assert.Throws<InvalidOperationException>(() => locator.Resolve<string>());
        Assert.Equal("Can`t find service with type System.String", missing.Message);
    }
}
