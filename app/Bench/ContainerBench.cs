/*
 * Times how long KeelDI takes to fill the ten properties of one object, alone and relative to bare
 * setters. Microseconds times BuildUp on a Ten; Ratio times compiled setters on another Ten and
 * divides the first figure by that. Containers, targets and setters are made before the clock
 * starts, so only the injection counts.
 */
using System.Linq.Expressions;
using KeelDI;
using Quarry.Engine.Measuring;

namespace Quarry.App.Bench;

/// <summary>What it costs to inject a component with ten marked properties.</summary>
internal static class ContainerBench
{
    private const int Calls = 20_000;

    public static double Microseconds()
    {
        var (container, target) = (MakeContainer(), new Ten());
        // The same target is filled again on each call, so making a Ten isn't part of the figure.
        // The factor 1000 turns milliseconds into microseconds.
        return Measure.Milliseconds(() => container.BuildUp(target), Calls) * 1000;
    }

    /// <summary>How many times longer the container takes than ten compiled setters whose values are known already.</summary>
    public static double Ratio()
    {
        var target = new Ten();
        var setters = typeof(Ten).GetProperties().Select(p =>
        {
            var (to, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
            // Both parameters are plain objects, so that setters for ten different property types
            // fit one delegate type; hence the two casts.
            var set = Expression.Assign(Expression.Property(Expression.Convert(to, typeof(Ten)), p), Expression.Convert(value, p.PropertyType));
            return (Set: Expression.Lambda<Action<object, object>>(set, to, value).Compile(), Value: Activator.CreateInstance(p.PropertyType)!);
        }).ToArray();
        // Brought to microseconds like the other figure, so the units cancel out: 5 against 0.05
        // would give 100.
        var plain = Measure.Milliseconds(() =>
        {
            foreach (var (set, value) in setters) set(target, value);
        }, Calls) * 1000;
        return Microseconds() / plain;
    }

    private static KeelContainer MakeContainer()
    {
        var container = new KeelContainer();
        container.RegisterSingleton<S0>().RegisterSingleton<S1>().RegisterSingleton<S2>().RegisterSingleton<S3>().RegisterSingleton<S4>();
        container.RegisterSingleton<S5>().RegisterSingleton<S6>().RegisterSingleton<S7>().RegisterSingleton<S8>().RegisterSingleton<S9>();
        return container;
    }

    /// <summary>
    /// Ratio finds these properties by reflection. Another one needs a type with a parameterless
    /// constructor, for Activator, and its registration in MakeContainer.
    /// </summary>
    private sealed class Ten
    {
        [Dependency] public S0 P0 { get; set; } = null!;
        [Dependency] public S1 P1 { get; set; } = null!;
        [Dependency] public S2 P2 { get; set; } = null!;
        [Dependency] public S3 P3 { get; set; } = null!;
        [Dependency] public S4 P4 { get; set; } = null!;
        [Dependency] public S5 P5 { get; set; } = null!;
        [Dependency] public S6 P6 { get; set; } = null!;
        [Dependency] public S7 P7 { get; set; } = null!;
        [Dependency] public S8 P8 { get; set; } = null!;
        [Dependency] public S9 P9 { get; set; } = null!;
    }

    private sealed class S0;
    private sealed class S1;
    private sealed class S2;
    private sealed class S3;
    private sealed class S4;
    private sealed class S5;
    private sealed class S6;
    private sealed class S7;
    private sealed class S8;
    private sealed class S9;
}
