using Quarn.Collections;

namespace Quarn;

/// <summary>Reads an event's arguments. What is not there, or belongs to no event, reads as nothing.</summary>
public static class PageEventArguments
{
    public static int GetInt(this PageEvent? ev, int index) => At(ev?.ints, index);

    public static long GetLong(this PageEvent? ev, int index) => At(ev?.longs, index);

    public static float GetFloat(this PageEvent? ev, int index) => At(ev?.floats, index);

    public static string GetString(this PageEvent? ev, int index) => At(ev?.strings, index) ?? "";

    public static object? GetObject(this PageEvent? ev, int index) => At(ev?.objects, index);

    private static T? At<T>(List<T>? values, int index) =>
        values is not null && (uint)index < (uint)values.Count ? values.datas[index] : default;
}
