using System;
using System.Collections;

namespace Paperlight;

/// <summary>Explains screens: <see cref="SubTutorialContainer"/> has a script for each that can be explained.</summary>
public partial class TutorialManager
{
    /// <summary>Once, when the next sub-tutorial begins.</summary>
    public event Action? onPlaySubTutorial;

    /// <inheritdoc cref="isPlayTutorial"/>
    public bool isPlaySubTutorial { get; set; }

    /// <summary>Plays what explains a screen. Nothing is explained during a tutorial.</summary>
    /// <param name="id">Which one.</param>
    /// <param name="is_first">The server is told that the player knows it now.</param>
    /// <param name="cb">Told at the end, also when nothing has played.</param>
    /// <param name="is_override">The other script, if it has one.</param>
    public void PlaySubTutorial(int id, bool is_first, Action? cb, bool is_override)
    {
        if (isPlayTutorial || isPlaySubTutorial)
        {
            cb?.Invoke();
            return;
        }

        var told = onPlaySubTutorial;
        onPlaySubTutorial = null;
        told?.Invoke();
        StartRoutine(DoPlaySubTutorial(id, is_first, cb, is_override));
    }

    private IEnumerator DoPlaySubTutorial(int id, bool isFirst, Action? cb, bool isOverride)
    {
        isPlaySubTutorial = true;
        while (!PageManager.instance.isQuiet || SkitTop.isPlaying)
            yield return null;
        if (SubTutorialContainer.instance.Get(id) is not { } row)
        {
            isPlaySubTutorial = false;
            cb?.Invoke();
            yield break;
        }

        bool isBlocked = true;
        PageManager.instance.IncBlockerCount();
        int script = isOverride && row.overrideScript != 0 ? row.overrideScript : row.script;
        SkitTop.PlayTutorial(script, Unblock, _ => End(), false, true, 0, false);

        // A script that cannot be loaded ends without having begun.
        void Unblock()
        {
            if (isBlocked)
                PageManager.instance.DecBlockerCount();
            isBlocked = false;
        }

        void End()
        {
            Unblock();
            isPlaySubTutorial = false;
            if (isFirst)
                SendCompleteSubTutorial(id, cb);
            else
                cb?.Invoke();
        }
    }
}
