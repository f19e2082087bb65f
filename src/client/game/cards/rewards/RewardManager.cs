/*
 * Collects rewards in separate lists for waiting, battle and sub-goal rewards. The getters hand
 * out the lists themselves, so a change made through one changes what is kept here. Callers add
 * rewards, may merge equal waiting ones with SumReward, and can move the waiting list aside and
 * back with TmpOutRewards and UndoTmpOutRewards. Apart from that, the manager listens to the
 * common result of server answers and keeps one flag about the present box. The static lookups and
 * conversions touch none of this state.
 */
using System;
using cache;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// The rewards that wait until the player sees them, and what each kind of reward is; see <see cref="RewardKinds"/>. What waits is lost
/// when the game starts anew.
/// </summary>
public partial class RewardManager : SceneSingleton<RewardManager>
{
    public const int DefaultEventPointIconID = 140001001;

    /// <summary>
    /// Static, so the flag belongs to the class and outlives a manager that is destroyed.
    /// </summary>
    private static bool _isSendPresentBox;

    /// <summary>The last answer of a story that was skipped with tickets.</summary>
    public SkipStory2ReceiveData? ticketClearRewards;

    private readonly Lenient.List<RewardCommon> rewards = new();
    private readonly Lenient.List<RewardCommon> battleRewards = new();
    private readonly Lenient.List<RewardCommon> subGoalRewards = new();
    private readonly Lenient.List<RewardCommon> subGoalCompleatRewards = new();
    private readonly Lenient.List<RewardCommon> tmpOutRewards = new();

    /// <summary>The server has put something into the present box with its last answer.</summary>
    public bool isSendPresentBox => _isSendPresentBox;

    public bool hasRewards => rewards.Count > 0;

    public Lenient.List<RewardCommon> GetRewards() => rewards;

    public Lenient.List<RewardCommon> GetBtlRewards() => battleRewards;

    public Lenient.List<RewardCommon> GetSubGoalRewards() => subGoalRewards;

    public Lenient.List<RewardCommon> GetSubGoalCompleateRewards() => subGoalCompleatRewards;

    public void AddReward(RewardCommon reward) => rewards.Add(reward);

    public void AddReward(RewardSimple reward) => rewards.Add(reward.convertCommon());

    public void AddReward(RewardCommon[]? rewards) => this.rewards.AddArray(rewards);

    /// <summary>
    /// Array.ConvertAll throws on null, so a null array is replaced by an empty one first.
    /// </summary>
    public void AddReward(RewardSimple[]? rewards) => this.rewards.AddArray(Array.ConvertAll(rewards ?? [], RewardSimpleEx.convertCommon));

    /// <summary>
    /// Appends without merging, unlike the RewardSimple overload, so the same type and id can stand
    /// in the list twice.
    /// </summary>
    public void AddBtlReward(RewardCommon reward) => battleRewards.Add(reward);

    /// <summary>Adds to what the battle has given of the same.</summary>
    public void AddBtlReward(RewardSimple reward)
    {
        // Type and id alone decide a match here, while SumReward asks IsSameReward. With 3 of an
        // item kept and 2 added, the kept entry becomes 5. The reward is passed to Find as an
        // argument because the static lambda cannot capture it.
        if (battleRewards.Find(static (known, added) => known.type == added.type && known.id == added.id, reward) is { } same)
            same.num += reward.num;
        else
            battleRewards.Add(new RewardCommon { type = reward.type, id = reward.id, num = reward.num });
    }

    public void AddBtlReward(RewardCommon[]? rewards) => battleRewards.AddArray(rewards);

    public void AddSubGoalReward(RewardCommon[]? rewards) => subGoalRewards.AddArray(rewards);

    public void AddSubGoalCompReward(RewardCommon[]? rewards) => subGoalCompleatRewards.AddArray(rewards);

    /// <summary>
    /// Leaves tmpOutRewards alone, so rewards that were set aside can still come back.
    /// </summary>
    public void ClearRewards() => rewards.Clear();

    /// <summary>Forgets everything but what still waits for the player.</summary>
    public void Clear()
    {
        battleRewards.Clear();
        subGoalRewards.Clear();
        subGoalCompleatRewards.Clear();
        // Rewards that were set aside are dropped too. Call UndoTmpOutRewards first if they must
        // survive.
        tmpOutRewards.Clear();
    }

    /// <summary>Makes one reward out of those that are the same.</summary>
    public void SumReward()
    {
        // The first of several equal rewards stays in its place and takes the sum: A×1, B×2, A×3
        // becomes A×4, B×2. Count is read anew on each pass because the inner loop shortens the
        // list.
        for (int i = 0; i < rewards.Count; i++)
        {
            var reward = rewards.datas[i];
            // Runs from the end so that RemoveAt shifts only entries that were already compared.
            for (int later = rewards.Count - 1; later > i; later--)
            {
                if (!RewardCommonEx.IsSameReward(reward, rewards.datas[later]))
                    continue;
                // Must come before RemoveAt, after which this index no longer means the same
                // entry.
                reward.num += rewards.datas[later].num;
                rewards.RemoveAt(later);
            }
        }
    }

    /// <summary>Sets what waits aside until <see cref="UndoTmpOutRewards"/>.</summary>
    public void TmpOutRewards() => Move(rewards, tmpOutRewards);

    /// <summary>
    /// Appends behind whatever arrived in the meantime: with C waiting and A, B set aside, the list
    /// becomes C, A, B.
    /// </summary>
    public void UndoTmpOutRewards() => Move(tmpOutRewards, rewards);

    public void ResetSendPresentBoxFlag() => _isSendPresentBox = false;

    public void OnCommonResultRecvCall(CommonResultReceiveData? data)
    {
        // Null data leaves the flag as it was. Data whose array is null or empty sets it to false,
        // so the flag speaks for the last answer that carried data.
        if (data is not null)
            _isSendPresentBox = data.is_reward_present_box is { Length: > 0 };
    }

    public static int GetUserTitleWithCharaId(int chara_id, int reward_id) =>
        UserTitleId.CreateUserTitleId(UserTitleCategory.CharaBenefit, chara_id, 0, 0) + reward_id;

    /// <summary>The card that a reward is, or is a piece of; 0 for anything else.</summary>
    public static int GetCardID(RewardCommon reward) => reward.type switch
    {
        RewardType.BattleCard or RewardType.AssistCard => reward.id,
        RewardType.Item when ItemContainer.instance.Get(reward.id).IsCardLimitBreak()
            && (CardId.IsBattle(reward.param1) || CardId.IsAssist(reward.param1)) => reward.param1,
        _ => 0,
    };

    /// <summary>
    /// Gives the first match in array order, or null when nothing matches or the array itself is
    /// null.
    /// </summary>
    public static RewardCommon? FindReward(RewardCommon[]? rewards, RewardType type) =>
        Array.Find(rewards ?? [], reward => reward.type == type);

    public static RewardSimple? FindReward(RewardSimple[]? rewards, RewardType type) =>
        Array.Find(rewards ?? [], reward => reward.type == type);

    /// <summary>
    /// Keeps two cases apart: a null array gives null, an array without a match gives an empty one.
    /// </summary>
    public static RewardCommon[]? FindRewards(RewardCommon[]? rewards, RewardType type) =>
        rewards is null ? null : Array.FindAll(rewards, reward => reward.type == type);

    public static RewardSimple[]? FindRewards(RewardSimple[]? rewards, RewardType type) =>
        rewards is null ? null : Array.FindAll(rewards, reward => reward.type == type);

    public static RewardSimple? ConvertSimple(RewardCommon? rewardCommon) =>
        rewardCommon is null ? null : RewardCommonEx.ConvertSimple(rewardCommon);

    public static RewardSimple? ConvertSimple(CommonMsgPackGen.Reward? reward) =>
        reward is null ? null : new RewardSimple { type = reward.reward_type, id = reward.reward_id, num = reward.reward_num };

    protected override void OnCreated()
    {
        // Removing a handler that is not there does nothing, so this keeps a single subscription
        // even if OnCreated runs again for the same manager.
        SocialsvProtoGen.onCommonResultRecvCall -= OnCommonResultRecvCall;
        SocialsvProtoGen.onCommonResultRecvCall += OnCommonResultRecvCall;
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        // Without this the event would keep a reference to the destroyed manager and go on calling
        // it.
        SocialsvProtoGen.onCommonResultRecvCall -= OnCommonResultRecvCall;
        base.OnDestroyed();
    }

    private static void Move(Lenient.List<RewardCommon> from, Lenient.List<RewardCommon> to)
    {
        // The entries are copied into an array before the source is cleared; in the other order
        // they would be lost. The target keeps what it already holds, so setting aside twice
        // gathers both batches.
        to.AddArray(from.AsSpan().ToArray());
        from.Clear();
    }
}
