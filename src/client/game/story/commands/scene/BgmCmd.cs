/*
 * Turns a line into a music change or into a call of the OnBeforeBGM hook. Playing and stopping
 * share Change, where stopping is a change to the id for silence.
 */
using System;
using Paperlight;

namespace Skit;

/// <summary>
/// "bgm,play,ID,VOLUME,SECONDS" changes the music, "bgm,stop,SECONDS" fades it out, "bgm,beforebgm,ID" chooses what plays after the
/// story.
/// </summary>
public class BgmCmd() : Command("bgm")
{
    private const int Silence = -1;

    public static Action<int>? OnBeforeBGM { get; set; }

    public override bool Exec(Reader reader)
    {
        string action = reader.current;
        int id = Silence;
        // Both words need an id, and without one nothing is changed.
        if (action is "play" or "beforebgm" && !reader.Pop(out id))
            return false;
        switch (action)
        {
            case "play":
                // Must be read before Change, which takes the seconds from the next cell:
                // "bgm,play,12,0.5,2" means id 12 at volume 0.5 over 2 seconds.
                reader.Pop(out float volume, 1f);
                Change(id, volume, reader);
                break;
            case "stop":
                Change(Silence, 1f, reader);
                break;
            case "beforebgm":
                OnBeforeBGM?.Invoke(id);
                break;
        }

        return true;
    }

    private static void Change(int id, float volume, Reader reader)
    {
        reader.Pop(out float seconds, 1f);
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.ChangeBGM(id, volume, seconds);
    }
}
