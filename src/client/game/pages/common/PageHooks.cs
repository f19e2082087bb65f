using System;
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>
/// What pages ask of the managers of features, under the names of their own operations. Each manager sets its hooks when it is
/// created and clears them when it goes; a hook that nobody set is passed over.
/// </summary>
public static class PageHooks
{
    /// <summary>The item manager's: opens the details of the item whose icon sent the event.</summary>
    public static Action<PageEvent>? OpenItemDatail { get; set; }

    /// <summary>The item manager's: the player owns something that is lost within a day.</summary>
    public static Func<bool>? IsProximityItem { get; set; }

    /// <summary>The story manager's: the next story page shows no unlocking.</summary>
    public static Action? ClearUnlockEffectStory { get; set; }

    /// <summary>The story player's: it waits for the player's choice.</summary>
    public static Func<bool>? IsChoice { get; set; }

    /// <summary>The tutorial manager's: a tutorial is under way or plays.</summary>
    public static Func<bool>? IsTutorial { get; set; }

    /// <summary>The tutorial manager's: a page of this name was set up.</summary>
    public static Action<string>? CheckSubTutorial { get; set; }

    /// <inheritdoc cref="IsTutorial"/>
    public static Action<Header.SubTutorial>? PlaySubTutorial { get; set; }

    /// <summary>The sound manager's: the music by its number, its volume from 0 to 1, the seconds in which the old one fades.</summary>
    public static Action<int, float, float>? ChangeBGM { get; set; }

    /// <summary>The sound manager's: a sound effect by its name.</summary>
    public static Action<string>? PlaySE { get; set; }

    /// <summary>The sound manager's: a line by its number, in the voice of the character on the player's profile.</summary>
    public static Action<int>? PlayVoiceCharaProfile { get; set; }

    /// <summary>The sound manager's: lets go of what is not playing.</summary>
    public static Action? ClearSoundCache { get; set; }

    /// <summary>The sound manager's: another choice of voices.</summary>
    public static Action? UpdateVoiceCharaRandom { get; set; }

    /// <summary>The background manager's: the seconds of the change, the picture's name, and whether it is masked.</summary>
    public static Action<float, string, bool>? LoadBackGround { get; set; }

    /// <summary>The effect manager's: loads an effect before it is needed.</summary>
    public static Action<string>? LoadEffectAhead { get; set; }

    /// <summary>The effect manager's: loads are still running.</summary>
    public static Func<bool>? IsLoadingEffects { get; set; }

    /// <summary>The effect manager's: every effect goes, but for the one that answers touches.</summary>
    public static Action? ClearEffects { get; set; }

    /// <summary>The stage object manager's: loads are still running.</summary>
    public static Func<bool>? IsLoadingStageObjects { get; set; }

    /// <summary>The ground manager's: the present stage goes.</summary>
    public static Action? ResetStageGround { get; set; }

    /// <summary>The ground manager's: a routine that loads a stage by its name.</summary>
    public static Func<string, IEnumerator>? DoLoadStageScene { get; set; }
}
