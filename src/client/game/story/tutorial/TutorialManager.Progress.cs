using System;
using proto;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>What the player has been shown, and what stays locked until then.</summary>
public partial class TutorialManager
{
    private const int FlagsInRow = 64;

    public bool IsPlayedSubTutorial(int id)
    {
        foreach (var row in PlayerData.Store?.user_flag ?? [])
        {
            if (row.flag_type == FlagType.SubTutorial && row.flag_index == id / FlagsInRow)
                return (row.flag >> id % FlagsInRow & 1) != 0;
        }

        return false;
    }

    /// <summary>The player has seen what explains that page.</summary>
    public bool IsPlayedSubTutorial(string page, int param) => FindSubTutorial(page, param) is { } row && IsPlayedSubTutorial(row.key);

    public bool IsPlayedEventSubTutorial(int eventId) => eventId >= 0 && PlayerData.Store?.user_event.FindIndexByKeys(eventId) >= 0;

    public void SendCompleteSubTutorial(string page, int param, Action? cb)
    {
        if (FindSubTutorial(page, param) is { } row)
            SendCompleteSubTutorial(row.key, cb);
    }

    /// <summary>Tells the server that the player knows it now. Whatever it answers, the game goes on.</summary>
    public void SendCompleteSubTutorial(int id, Action? cb) => SocialsvProtoGen.Send(
        new CompleteSubTutorialSendData { sub_tutorial_idx = id }, _ => cb?.Invoke(), (_, _) => cb?.Invoke());

    public void SendCompleteEventSubTutorial(int eventId, Action<CompleteEventSubTutorialReceiveData>? cb, WarningCallback? cb_warning) =>
        SocialsvProtoGen.Send(new CompleteEventSubTutorialSendData { eventid = eventId }, data => cb?.Invoke(data), cb_warning);

    /// <summary>The player has yet to go through that tutorial. Without a record of tutorials nothing is locked.</summary>
    public bool IsContentLock(TutorialType type) => Progress is { } progress && (progress.complete_flag >> (int)type & 1) == 0;

    public string GetContentLockMessage(TutorialType type) => "";

    /// <summary>
    /// The player has yet to go through that tutorial, and may be told so. During a tutorial everything can be reached that it leads to.
    /// </summary>
    public bool CheckContentLock(TutorialType type, bool is_message)
    {
        if (!is_message || !IsContentLock(type))
            return IsContentLock(type);
        if (isPlayTutorial)
            return false;
        PageManager.instance.OpenSystemMessageBelt(GetContentLockMessage(type));
        return true;
    }

    /// <summary>Pages ask when they open whether they have to be explained. Here the player asks for that.</summary>
    public bool CheckSubTutorial(string page, int param, Action? cb, bool is_play, bool is_override)
    {
        cb?.Invoke();
        return false;
    }

    /// <summary>The first that is for any param, or for this one.</summary>
    private static SubTutorialContainer.Item? FindSubTutorial(string page, int param) =>
        Array.Find(SubTutorialContainer.instance.Rows(), row => row.page == page && (row.param <= 0 || row.param == param));
}
