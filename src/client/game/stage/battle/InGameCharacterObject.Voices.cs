using Quarn;

namespace Paperlight;

/// <summary>What it says in a fight, besides what its motions say.</summary>
public partial class InGameCharacterObject
{
    /// <summary>What it was told to say last, for as long as that is heard.</summary>
    public SoundHandler? lastVoice { get; set; }

    /// <summary>The occasion of <see cref="lastVoice"/>; -1 before the first.</summary>
    public int lastVoiceCategory { get; set; } = -1;

    /// <summary>When its last voice was over.</summary>
    public double lastVoiceTime { get; private set; }

    /// <summary>Voices come from the events of its motions; those of the battle's commands belong to whoever gives them.</summary>
    public void PlayVoice(int voice_category_id, int voice_chara_flag, bool is_next) { }

    /// <summary>Nobody goes on announcing a special skill when all is over.</summary>
    public void StopResultVoice()
    {
        if (lastVoice is not { } voice || !voice.IsPlaying() || !SoundSettings.isValid)
            return;
        var ids = SoundSettings.instance.charaVoiceId;
        if (lastVoiceCategory == ids.ingameSpecial2 || lastVoiceCategory == ids.ingameCombinationSpecial2)
            voice.Stop();
    }

    protected override bool hasTimeToSpeak => InGameManager.instance.gameSpeedType != InGameManager.InGameSpeedType.UltraSpeed;

    /// <summary>A fight has its own music; where there is none, nothing is heard.</summary>
    protected override void RestoreMusic()
    {
        if (!InGameManager.isValid && SoundManagerEx.isValid)
            SoundManagerEx.instance.ChangeBGM(0);
    }

    private void UpdateVoice()
    {
        if (lastVoice is null || lastVoice.IsPlaying())
            return;
        lastVoice = null;
        lastVoiceTime = Engine.Time.Now;
    }
}
