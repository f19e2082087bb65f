/*
 * Passes changes in the player's data on to the managers that work with it, and supplies the lists
 * that do the same for rows. Plain differences go straight to the user or card manager when that
 * manager is valid. Status and tutorial records go through Tell first and are then stored by the
 * base method, so the listener can compare old with new. EnableDiff starts the whole process by
 * asking for the full data.
 */
using System;
using Engine;
using proto;
using Qel;

namespace Paperlight;

/// <summary>The game's store: tells the managers that own the data what changed. Whatever they do, the data is merged.</summary>
public class DiffResultDataManager : DiffResultDataManagerGen
{
    /// <summary>Creates the player's data and asks the server for all of it. Nothing happens when it exists already.</summary>
    public static void EnableDiff(SocialsvProtoGen.RecvSuccessCallback<GetOnceDiffResultAll2ReceiveData>? recv_success_cb,
        SocialsvProtoGen.RecvWarningCallback? recv_warning_cb)
    {
        // When Network.isoc is null, nothing is requested and neither callback runs.
        Network.isoc?.EnableDiff<DiffResultDataManager>(data =>
        {
            // The caller's callback comes first; if it throws, the added stories are not cleared.
            recv_success_cb?.Invoke(data);
            if (StoryManager.isValid)
                StoryManager.instance.ClearAddedStory();
        }, recv_warning_cb);
    }

    protected override void OnDiffUserReceive(DiffUser diff)
    {
        // Called directly and not through Tell, so an exception from the manager reaches whoever
        // delivered the difference.
        if (UserManager.isValid)
            UserManager.instance.OnDiffUserReceive(diff);
    }

    protected override void OnDiffUserStatusReceive(DiffUserStatus diff)
    {
        if (UserManager.isValid)
            UserManager.instance.OnDiffUserStatusReceive(diff);
    }

    protected override void OnDiffUserMoneyReceive(DiffUserMoney diff)
    {
        if (UserManager.isValid)
            UserManager.instance.OnDiffUserMoneyReceive(diff);
    }

    protected override void OnDiffUserPresentBoxCountCacheReceive(DiffUserPresentBoxCountCache diff)
    {
        if (UserManager.isValid)
            UserManager.instance.OnDiffUserPresentBoxCountCacheReceive(diff);
    }

    protected override void OnDiffUserAssistCardReceive(DiffUserAssistCard diff)
    {
        if (CardManager.isValid)
            CardManager.instance.OnDiffUserAssistCardReceive(diff);
    }

    protected override void OnDiffUserBattleCardReceive(DiffUserBattleCard diff)
    {
        if (CardManager.isValid)
            CardManager.instance.OnDiffUserBattleCardReceive(diff);
    }

    protected override void OnDiffUserItemReceive(DiffUserItem diff)
    {
        if (CardManager.isValid)
            CardManager.instance.OnDiffUserItemReceive(diff);
    }

    protected override void _OnModifyUserStatus(ref UserStatusInfo? data, UserStatusInfo modify)
    {
        // Must come before the base call, while data still holds the old record, or null when none
        // has come yet. Without a valid manager Tell receives null and does nothing.
        Tell(UserManager.isValid ? UserManager.instance.OnModifyUserStatus : null, data, modify);
        base._OnModifyUserStatus(ref data, modify);
    }

    protected override void _OnModifyUserTutorial(ref UserTutorialInfo? data, UserTutorialInfo modify)
    {
        // The hook is read at each change, so a manager that sets it late hears only of changes
        // from then on.
        Tell(PlayerDataHooks.OnModifyUserTutorial, data, modify);
        base._OnModifyUserTutorial(ref data, modify);
    }

    protected override UserAssistCardInfoList _createUserAssistCardInfoList() => new Pyx.UserAssistCardInfoList();

    protected override UserBattleCardInfoList _createUserBattleCardInfoList() => new Pyx.UserBattleCardInfoList();

    protected override UserCharaInfoList _createUserCharaInfoList() => new Pyx.UserCharaInfoList();

    protected override UserLimitedPointInfoList _createUserLimitedPointInfoList() => new Pyx.UserLimitedPointInfoList();

    /// <summary>
    /// Of the lists created here, only this one reacts to added rows as well as to changed ones.
    /// </summary>
    protected override UserStoryInfoList _createUserStoryInfoList() => new Pyx.UserStoryInfoList();

    /// <summary>For what is told before the data changes: a manager that fails must not keep the change out.</summary>
    internal static void Tell<T1, T2>(Action<T1, T2>? manager, T1 first, T2 second)
    {
        try
        {
            manager?.Invoke(first, second);
        }
        catch (Exception error)
        {
            // The exception ends here, so the caller goes on to its base method and the change is
            // still stored.
            Log.Exception(error);
        }
    }
}
