using System;

namespace Paperlight;

/// <summary>What the profile card's character and the one of the booked meeting say at home.</summary>
public partial class UserManager
{
    public ICharaReactionData? charaMainReactionData
    {
        get => field ??= PlayerDataHooks.CreateCharaReactionData?.Invoke();
        set;
    }

    public ICharaReactionData? charaMeetReactionData
    {
        get => field ??= PlayerDataHooks.CreateCharaReactionData?.Invoke();
        set;
    }

    /// <summary>The character that stands for the player; its voice, where the card has another's.</summary>
    public int GetMainCharaID() => CardContainerEx.GetVoiceCharaId(userProfileCardId);

    private void RefreshMeetReactions()
    {
        if (isAppointment && !isAppointmentTime)
            charaMeetReactionData?.Load(GetAppointmentCharaID(), null);
        else
            charaMeetReactionData?.Clear();
    }

    /// <summary>The lines of one character. The home screen provides it.</summary>
    public interface ICharaReactionData
    {
        /// <summary>An id of 0 stands for the character of the profile card.</summary>
        void Load(int chara_id, Action<bool>? on_complete);

        void Clear();
    }
}
