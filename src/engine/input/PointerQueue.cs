using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Turns what the system reports into one state a frame for each pointer. A pointer changes between pressed and
/// released at most once a frame, so that a fast click is never lost; what follows the change waits for the next frame.
/// </summary>
internal sealed class PointerQueue
{
    private readonly List<Report> waiting = new();
    private readonly List<PointerState> states = new();
    private readonly List<int> settled = new();

    /// <summary>The pointers of this frame, the mouse among them when it only hovers.</summary>
    internal ReadOnlySpan<PointerState> States => CollectionsMarshal.AsSpan(states);

    internal void Add(int id, PointerPhase phase, Vector2 position, double time) => waiting.Add(new Report(id, phase, position, time));

    internal void BeginFrame()
    {
        EndLastFrame();
        settled.Clear();
        int kept = 0;
        for (int i = 0; i < waiting.Count; i++)
        {
            var report = waiting[i];
            if (settled.Contains(report.Id))
                waiting[kept++] = report;
            else if (Take(report))
                settled.Add(report.Id);
        }

        waiting.RemoveRange(kept, waiting.Count - kept);
    }

    /// <summary>Ends every press without a click. A finger that is still down counts again when it is pressed anew.</summary>
    internal void Forget()
    {
        waiting.Clear();
        foreach (ref var state in CollectionsMarshal.AsSpan(states))
        {
            if (state.IsDown)
                state.Phase = PointerPhase.Cancelled;
        }
    }

    /// <summary>Reports that no pointer touches any more, since the system may never say so.</summary>
    internal void Cancel()
    {
        foreach (var state in states)
        {
            if (state.IsDown)
                Cancel(state.Id, state.Position);
        }

        for (int i = waiting.Count - 1; i >= 0; i--)
        {
            if (waiting[i].Phase == PointerPhase.Pressed)
                Cancel(waiting[i].Id, waiting[i].Position);
        }
    }

    private void Cancel(int id, Vector2 position) => waiting.Add(new Report(id, PointerPhase.Cancelled, position, 0.0));

    internal void Clear()
    {
        waiting.Clear();
        states.Clear();
    }

    private void EndLastFrame()
    {
        for (int i = states.Count - 1; i >= 0; i--)
        {
            var state = states[i];
            bool ended = state.Phase is PointerPhase.Released or PointerPhase.Cancelled;
            if (ended && state.Id != Input.MouseId)
                states.RemoveAt(i);
            else
                states[i] = state with { Delta = Vector2.Zero, Phase = state.IsDown ? PointerPhase.Still : PointerPhase.Hovering };
        }
    }

    /// <summary>True when the report has pressed or released the pointer.</summary>
    private bool Take(in Report report)
    {
        var (id, phase, position, time) = report;
        int index = IndexOf(id);
        bool isDown = index >= 0 && states[index].IsDown;
        bool changes = phase == PointerPhase.Pressed ? !isDown : isDown && phase is PointerPhase.Released or PointerPhase.Cancelled;
        if (index < 0)
        {
            // A finger that was forgotten while down says nothing until it is pressed again.
            if (phase != PointerPhase.Pressed && id != Input.MouseId)
                return false;
            index = states.Count;
            states.Add(new PointerState(id, PointerPhase.Hovering, position, Vector2.Zero) { Trail = new PointerTrail() });
        }

        var state = states[index];
        var now = changes ? phase : isDown ? PointerPhase.Moved : PointerPhase.Hovering;
        states[index] = state with { Phase = now, Position = position, Delta = state.Delta + position - state.Position };
        if (now == PointerPhase.Pressed)
            state.Trail!.Begin(time, position);
        else if (isDown)
            state.Trail!.Add(time, position);
        return changes;
    }

    private int IndexOf(int id)
    {
        for (int i = 0; i < states.Count; i++)
        {
            if (states[i].Id == id)
                return i;
        }

        return -1;
    }

    private readonly record struct Report(int Id, PointerPhase Phase, Vector2 Position, double Time);
}
