using System;
using System.Text.RegularExpressions;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What somebody says who stands over a story: the words on a balloon of their own, the voice and the face.</summary>
internal sealed partial class OverlaySpeech
{
    private SoundHandler? voiceHandler;

    /// <summary>Counts the lines: a voice that comes after the next one, or after the end, is not heard.</summary>
    private int spoken;

    public void Say(int id, TextEx? name, TextEx? words, TextSpeed? speed, Actor? actor)
    {
        if (StoryText.instance.Get(id) is not { } row)
        {
            SkitScripter.Report($"there is no line {id}.");
            return;
        }

        if (SkitTop.instanse.Alive is { } story)
            story.AddLogs(row);
        TemplateParts.Write(name, row.name);
        if (words != null)
            words.Content = Tag().Replace(row.message.Replace("<br>", "\n", StringComparison.OrdinalIgnoreCase), "");
        if (row.facial >= 0 && actor != null)
            actor.Facial(row.facial);
        Stop();
        int own = spoken;
        SkitTop.OnStoryTextPlayVoice(row, voice =>
        {
            if (own != spoken)
            {
                voice.Stop();
                return;
            }

            voiceHandler?.Stop();
            voiceHandler = voice;
        });
        if (speed != null)
            speed.Init();
    }

    /// <summary>For a tap: the first one shows all words, the next one ends the line. True when it has ended.</summary>
    public bool GoOn(TextSpeed? speed)
    {
        if (speed != null && !speed.IsEnd())
        {
            speed.ToEnd();
            return false;
        }

        Stop();
        return true;
    }

    public void Stop()
    {
        spoken++;
        voiceHandler?.Stop();
        voiceHandler = null;
    }

    [GeneratedRegex("<(.+?)(=(.*?))?>")]
    private static partial Regex Tag();
}
