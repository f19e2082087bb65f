/*
 * Sends the player's account, profile and invitation requests through SocialsvProtoGen and hands
 * the answers to the caller's callbacks. Some answers are also stored in properties before the
 * callback runs, so a page opened by that callback can already read them. Two calls take another
 * way: the player's own profile is read from OfflineManager, and RegisterAccount goes through
 * Network.
 */
using System;
using proto;
using Qel;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>What the player asks the server about themselves, and the answers that pages read again later.</summary>
public partial class UserManager
{
    public ArenaClassProfileInfo? arenaClassProfileInfo { get; set; }

    public GetHome2_2ReceiveData? getHomeData2 { get; set; }

    public GetUserProfileReceiveData? userProfile { get; set; }

    public GetInviteFriendTopReceiveData? inviteFriendTopData { get; set; }

    /// <summary>
    /// Keeps the previous answer while a new request is under way, unlike inviteFriendTopData,
    /// which is cleared first.
    /// </summary>
    public GetInviteFriendInfoReceiveData? inviteFriendInfo { get; set; }

    /// <summary>The player's number with the partner's fan club; 0 until an answer tells it.</summary>
    public long link_with_vaska_uniqid { get; set; }

    public void CreateUser(Action? success, WarningCallback? warning) =>
        SocialsvProtoGen.Send(new CreateUserSendData(), data => TakeLink(data.link_with_vaska_uniqid, success), warning);

    public void GetUser(Action? success, WarningCallback? warning) =>
        SocialsvProtoGen.Send(new GetUserSendData(), data => TakeLink(data.link_with_vaska_uniqid, success), warning);

    public void ChangeUserName(string name, Action? success, WarningCallback? warning) =>
        SocialsvProtoGen.Send(new ChangeUserNameSendData { name = name }, _ => success?.Invoke(), warning);

    public void SendCheckDeleteUser(string name, Action<CheckDeleteUserReceiveData>? cb, WarningCallback? cb_warning) =>
        SocialsvProtoGen.Send(new CheckDeleteUserSendData { name = name }, data => cb?.Invoke(data), cb_warning);

    /// <summary>
    /// Sends the stored username, not a name from the caller, so what was passed to
    /// SendCheckDeleteUser plays no part here.
    /// </summary>
    public void SendDeleteUser(Action? cb, WarningCallback? cb_warning) =>
        SocialsvProtoGen.Send(new DeleteUserSendData { name = username }, _ => cb?.Invoke(), cb_warning);

    /// <summary>Sends nothing: the profile is kept on this machine. Nothing happens while the game returns to the home page.</summary>
    public void SendGetMyUserProfileSend(Action<GetUserProfileReceiveData?>? cb, WarningCallback? cb_warning)
    {
        // Leaves before cb as well, so a caller must not wait for an answer during the return
        // home; userProfile keeps its old value.
        if (GameManager.isValid && GameManager.instance.IsHomeReturn())
            return;
        // Without an OfflineManager the stored profile becomes null, and cb still runs with that
        // null.
        userProfile = OfflineManager.isValid ? OfflineManager.instance.userProfile : null;
        cb?.Invoke(userProfile);
    }

    /// <summary>Gives the account a login of its own: the key is both name and password.</summary>
    public void RegisterAccount(string key, Action cb)
    {
        // Without a Network cb never runs. With one, a login reply must already be there, because
        // Network reads the session key from it.
        if (Network.isValid)
            Network.instance.RegisterAccount(userID, cb, key, key);
    }

    public void OpenOtherProfile(int userid) => GameScreens.Current.OpenProfile(userid);

    public void SendGetInviteFriendTop(Action<GetInviteFriendTopReceiveData>? cb, WarningCallback? warning_cb)
    {
        // Cleared before sending, so a slow or refused request cannot leave an older answer on
        // show. Readers must expect null until the reply comes.
        inviteFriendTopData = null;
        SocialsvProtoGen.Send(new GetInviteFriendTopSendData(), data =>
        {
            inviteFriendTopData = data;
            cb?.Invoke(data);
        }, warning_cb);
    }

    public void SendGetInvitedUserList(int list_idx, Action<GetInvitedUserListReceiveData>? cb, WarningCallback? warning_cb) =>
        SocialsvProtoGen.Send(new GetInvitedUserListSendData { list_idx = list_idx }, data => cb?.Invoke(data), warning_cb);

    public void SendGetInviteFriendInfo(Action<GetInviteFriendInfoReceiveData>? cb, WarningCallback? warning_cb) =>
        SocialsvProtoGen.Send(new GetInviteFriendInfoSendData(), data =>
        {
            inviteFriendInfo = data;
            cb?.Invoke(data);
        }, warning_cb);

    public void SendLinkInviteFriend(int invite_userid, Action<LinkInviteFriendReceiveData>? cb, WarningCallback? warning_cb) =>
        SocialsvProtoGen.Send(new LinkInviteFriendSendData { invite_userid = invite_userid }, data => cb?.Invoke(data), warning_cb);

    public void SendSearchUser(int inviteid, Action<SearchUserReceiveData>? cb, WarningCallback? warning_cb) =>
        SocialsvProtoGen.Send(new SearchUserSendData { inviteid = inviteid }, data => cb?.Invoke(data), warning_cb);

    /// <summary>
    /// Shared end of CreateUser and GetUser. Only the first element counts: [42, 7] stores 42, and
    /// a later null or empty array leaves 42 in place. The number is stored before success runs,
    /// and success runs in either case.
    /// </summary>
    private void TakeLink(long[]? link, Action? success)
    {
        if (link is { Length: > 0 })
            link_with_vaska_uniqid = link[0];
        success?.Invoke();
    }
}
