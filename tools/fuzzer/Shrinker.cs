using System;

namespace Paperlight.Fuzzer;

/// <summary>Leaves out of a broken input what the fault does not need, so that a short test remains.</summary>
internal static class Shrinker
{
    private const int MostTries = 3000;

    internal static Input Shrink(Reader reader, Input input, string fault)
    {
        int tries = 0;
        for (int length = input.Bytes.Length / 2; length > 0; length /= 2)
        {
            for (int at = 0; at < input.Bytes.Length && tries < MostTries; tries++)
            {
                byte[] rest = [.. input.Bytes.AsSpan(0, at), .. input.Bytes.AsSpan(Math.Min(at + length, input.Bytes.Length))];
                reader.Seal?.Invoke(rest);
                var smaller = input with { Bytes = rest };
                if (reader.FindFault(smaller) == fault)
                    input = smaller;
                else
                    at += length;
            }
        }

        return input;
    }
}
