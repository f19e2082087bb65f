using System;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// The player as screens see them. Reads the store of the player's data, hears of its changes, and keeps what the last
/// answers about the player said.
/// </summary>
public partial class UserManager : SceneSingleton<UserManager>
{
    public const string USER_ID_KEY = "UserID";

    private const int FactionCount = 5;

    /// <summary>Invoked whenever the user, status, money or present-box record changed. Receivers read again what they show.</summary>
    public EventSender onUserData { get; set; } = null!;

    public UserInfo? userinfo { get; private set; }

    public UserStatusInfo? status { get; private set; }

    /// <summary>The first home page after a login is still to come.</summary>
    public bool is_logined_first_home { get; set; }

    /// <summary>Experience before the last change, for screens that show the gain.</summary>
    public int prevPlayerExp { get; set; }

    public int[] prevFactionExp { get; set; } = new int[FactionCount];

    /// <summary>The new rank until the player has been shown it.</summary>
    public int? rankup { get; private set; }

    public int beforeRank { get; private set; }

    public int beforeStaminaMax { get; private set; }

    /// <summary>Takes up records that were put into the store without a reply.</summary>
    public void GetUserOffline()
    {
        status = PlayerData.Store?.user_status;
        userinfo = PlayerData.Store?.user;
    }

    public void OnDiffUserReceive(DiffUser diff)
    {
        userinfo = PlayerData.Store?.user;
        onUserData.Invoke();
        charaMainReactionData?.Load(GetMainCharaID(), null);
    }

    public void OnDiffUserStatusReceive(DiffUserStatus diff)
    {
        status = PlayerData.Store?.user_status;
        onUserData.Invoke();
        RefreshMeetReactions();
    }

    public void OnDiffUserMoneyReceive(DiffUserMoney diff) => onUserData.Invoke();

    public void OnDiffUserPresentBoxCountCacheReceive(DiffUserPresentBoxCountCache diff) => onUserData.Invoke();

    /// <summary>Called while the store still holds the old record, which is null before the first.</summary>
    public void OnModifyUserStatus(UserStatusInfo? data, UserStatusInfo? modify)
    {
        prevPlayerExp = (data ?? modify)?.total_exp ?? prevPlayerExp;
        if (data is null || modify is null || data.rank == modify.rank)
            return;
        beforeRank = data.rank;
        rankup = modify.rank;
    }

    public void OnDiffUserLimitedPointReceive(UserLimitedPointInfo data, UserLimitedPointInfo modify)
    {
        if (data.type == LimitedPointType.Stamina && data.point_max != modify.point_max)
            beforeStaminaMax = data.point_max;
    }

    protected override void OnCreated()
    {
        onUserData ??= EventSender.Create();
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        var sender = (EventSender?)onUserData;
        IEventSender.Release(ref sender);
        onUserData = null!;
        base.OnDestroyed();
    }
}
