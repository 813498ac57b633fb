using System.Collections;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Routine;

/// <summary>Runs the routines of services, which belong to no scene.</summary>
public static class StaticRoutine
{
    public static Quarry.Engine.Routine StartRoutine(IEnumerator steps) => Routines.Start(steps);

    public static void StopRoutine(Quarry.Engine.Routine routine) => routine.Stop();
}
