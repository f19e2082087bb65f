/*
 * Carries out the commands that scenes and pages bring as data. Two tables map a command's name to
 * an action: one is run before the page loads, the other once memory is cleared, and both go
 * through the commands in their given order. A name that a table lacks is skipped, so one list can
 * be passed to both passes. Most actions are short calls to a manager, but a stage loads over
 * several frames and keeps the context busy meanwhile.
 */
using System;
using System.Collections;
using System.Collections.Frozen;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the commands of scenes and pages do. Others are not for the context.</summary>
public partial class PageContext
{
    private const string StagePrefix = "stage_";
    private const string EffectPrefix = "ef_";

    /// <summary>Before the page is loaded.</summary>
    private static readonly FrozenDictionary<string, Action<PageContext, CommandData>> beforeCommands =
        new Dictionary<string, Action<PageContext, CommandData>>
        {
            ["Create"] = static (_, command) => Create(command.GetString(0)),
            ["Delete"] = static (_, command) => GetSideContext(command.GetString(0))?.Change("[BACK_ALL]"),
            ["Stage"] = static (context, command) => PageManager.instance.StartRoutine(context.DoStageCommand(command.GetString(0))),
        }.ToFrozenDictionary();

    /// <summary>Once memory is cleared. Some only for a new scene or page, not on the way back.</summary>
    private static readonly FrozenDictionary<string, (bool OnlyNew, Action<PageContext, CommandData> Run)> afterCommands =
        new Dictionary<string, (bool OnlyNew, Action<PageContext, CommandData> Run)>
        {
            // False means that it also runs on the way back. With isNew false, the backgrounds,
            // BGM and SE run again, while SE_OPEN, Load and ResetMemoryLight are left out.
            ["Background"] = (false, static (_, command) => LoadBackground(command.GetString(0), false)),
            ["BackgroundMask"] = (false, static (_, command) => LoadBackground(command.GetString(0), true)),
            ["BGM"] = (false, static (context, command) => context.ChangeBGM(command.GetInt(0), command.GetInt(1))),
            ["SE"] = (false, static (_, command) => PlaySE(command.GetString(0))),
            ["SE_OPEN"] = (true, static (_, command) => PlaySE(command.GetString(0))),
            ["Load"] = (true, static (_, command) => LoadAhead(command.GetString(0))),
            ["ResetMemoryLight"] = (true, static (_, _) => PageManager.instance.ClearMemoryLight(false, null)),
        }.ToFrozenDictionary();

    /// <summary>
    /// Null commands count as none. Stage only starts its routine here, so the commands after it do
    /// not wait for the scene.
    /// </summary>
    private void RunBeforeCommands(CommandData[]? commands)
    {
        foreach (var command in commands ?? [])
        {
            if (beforeCommands.TryGetValue(command.name, out var run))
                run(this, command);
        }
    }

    private void RunAfterCommands(CommandData[]? commands, bool isNew)
    {
        foreach (var command in commands ?? [])
        {
            // The name must match exactly, including case. A repeated command runs each time it
            // occurs.
            if (afterCommands.TryGetValue(command.name, out var known) && (isNew || !known.OnlyNew))
                known.Run(this, command);
        }
    }

    /// <summary>A bar that is just going comes again.</summary>
    private static void Create(string what)
    {
        // Any word but Menu gives Header here, but an unknown word has no side context below, so
        // nothing opens.
        string page = what == "Menu" ? "GlobalMenu" : "Header";
        if (GetSideContext(what) is { } context && !context.IsOpenOrComing(page))
            context.Change(page);
    }

    /// <summary>
    /// Null for other words, which makes Create and Delete do nothing.
    /// </summary>
    private static PageContext? GetSideContext(string what) => what switch
    {
        "Menu" => PageManager.instance.globalContext,
        "Header" => PageManager.instance.headerContext,
        _ => null,
    };

    private static void LoadBackground(string picture, bool isMask)
    {
        // Without the outgame settings the fade time is 0.
        if (BackGroundManager.isValid)
            BackGroundManager.instance.LoadImage(OutGameSettings.isValid ? OutGameSettings.instance.bgFadeTime : 0f, picture, isMask);
    }

    private static void PlaySE(string sound)
    {
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.PlaySE(sound);
    }

    private static void LoadAhead(string effect)
    {
        // Names without the ef_ prefix are ignored, so Load prepares effects only.
        if (EffectManager.isValid && effect.StartsWith(EffectPrefix, StringComparison.Ordinal))
            EffectManager.instance.LoadAhead(effect);
    }

    private void ChangeBGM(int music, int percent)
    {
        // On a page with isDownloadCompletePage set, music -1 is dropped and the current music is
        // left alone. The percent becomes a fraction, 50 giving 0.5; the f keeps this from being
        // an integer division, which would give 0.
        if (SoundManagerEx.isValid && (!isDownloadCompletePage || music != -1))
            SoundManagerEx.instance.ChangeBGM(music, percent / 100f);
    }

    /// <summary>Loads a stage, or any scene by its name; without one an empty scene.</summary>
    private IEnumerator DoStageCommand(string scene)
    {
        // Pairs with the Unbusy in the finally block, so that an error while loading does not
        // leave the context busy.
        Busy();
        try
        {
            // The old stage is reset first, also when the next scene is not a stage.
            if (StageGroundManager.isValid)
                StageGroundManager.instance.Reset();
            // A name such as stage_x goes to the stage manager, and is passed over if there is
            // none; other names load as scenes, and an empty one becomes Empty.
            if (!scene.StartsWith(StagePrefix, StringComparison.Ordinal))
                yield return Scenes.LoadOverFrames(scene.Length == 0 ? "Empty" : scene);
            else if (StageGroundManager.isValid)
                yield return StageGroundManager.instance.DoLoadStageScene(scene);
        }
        finally
        {
            Unbusy();
        }
    }
}
