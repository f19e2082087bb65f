using System.Collections;
using Engine;

namespace Quarn;

/// <summary>Runs routines for those who are no component. A routine ends with the runner at the latest.</summary>
public sealed class RoutineRunner : SceneSingleton<RoutineRunner>
{
    /// <summary>Null without a runner.</summary>
    public static new Routine? StartRoutine(IEnumerator? routine) =>
        routine is null || !isValid ? null : ((Component)instance).StartRoutine(routine);

    public static new void StopRoutine(Routine? routine) => routine?.Stop();
}
