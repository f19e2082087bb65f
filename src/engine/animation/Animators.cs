/*
 * Keeps the lists of running players and moves them on. Each pass first gathers its players into a
 * list of its own and then steps them, because a player may change the registered lists while it
 * runs. Animators run by their update mode; in the frame pass the simple animations follow them.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Everything that plays clips by itself.</summary>
internal static class Animators
{
    internal static List<Animator> Active { get; } = new();

    internal static List<SimpleAnimation> Simple { get; } = new();

    internal static void Run(AnimatorUpdate mode)
    {
        using var due = new Gathered();
        foreach (var animator in Active)
        {
            if (animator.UpdateMode == mode)
                due.List.Add(animator);
        }

        Run(due.List);
    }

    internal static void RunFrame()
    {
        Run(AnimatorUpdate.Frame);
        using var due = new Gathered();
        foreach (var player in Simple)
            due.List.Add(player);
        Run(due.List);
    }

    /// <summary>Clips and behaviours may switch others on and off.</summary>
    private static void Run(List<Component> due)
    {
        foreach (var player in due)
        {
            // An earlier player of this pass may have switched this one off after it was gathered.
            if (!player.IsActiveAndEnabled)
                continue;
            // An error is logged for its player, and the rest still get their turn.
            try
            {
                if (player is Animator animator)
                    animator.Advance(Time.Delta);
                else
                    ((SimpleAnimation)player).RunFrame();
            }
            catch (Exception error)
            {
                Log.Exception(error, player);
            }
        }
    }
}
