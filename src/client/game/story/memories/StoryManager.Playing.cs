using System;
using proto;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>Begins and ends stories. Without servers all requests succeed and give nothing.</summary>
public partial class StoryManager
{
    private const int Intro = 1;
    private const int Outro = 5;

    /// <summary>The player's limited story that plays; 0 for none.</summary>
    public long limitStoryUniqId { get; set; }

    /// <summary>What waits in the story that was last asked about.</summary>
    public GetStoryDetailReceiveData? storyDetailData { get; private set; }

    /// <summary>The battle of the story that plays is won.</summary>
    public bool isBattleWin { get; set; }

    /// <summary>Which part of its script the story goes on with; 0 when there is no such story.</summary>
    public int PlayScriptScene => PlayedStory is null ? 0 : isBattleWin ? Outro : Intro;

    /// <summary>The script of that part; 0 when nothing is told there, or the player skips it.</summary>
    public int PlayScriptId => PlayedStory is { } story && !(isSkip && StoryContainerItemEx.HasBattle(story))
        && (isBattleWin ? story.hasScriptOutro : story.hasScriptIntro) ? storyId : 0;

    public int getBattleStageId => PlayedStory?.battle_stage_id ?? 0;

    private StoryContainer.Item? PlayedStory => storyId > 0 ? StoryContainerEx.Find(storyId) : null;

    public void StartStory(int story_id, int deck_id, int guest_userid, Action<StartStoryReceiveData>? cb, WarningCallback? cb_warning)
    {
        (storyId, limitStoryUniqId) = (story_id, 0);
        InitPrevData();
        SocialsvProtoGen.Send(
            new StartStorySendData { storyid = story_id, select_deckid = deck_id, guest_userid = guest_userid },
            data => cb?.Invoke(data),
            cb_warning);
    }

    /// <summary>Which story it is, is known when the server has answered.</summary>
    public void StartLimitStory(
        long uniqid, int deck_id, int guest_userid, Action<StartLimitStoryReceiveData>? cb, WarningCallback? cb_warning)
    {
        (storyId, limitStoryUniqId) = (0, uniqid);
        InitPrevData();
        SocialsvProtoGen.Send(
            new StartLimitStorySendData { limit_story_uniqid = uniqid, select_deckid = deck_id, guest_userid = guest_userid },
            data =>
            {
                GetLimitStory(limitStoryUniqId, story => storyId = story?.storyid ?? storyId);
                cb?.Invoke(data);
            },
            cb_warning);
    }

    /// <summary>Gives the story up. Told null when the server refuses; it plays on then.</summary>
    public void CancelStory(Action<CancelStoryReceiveData?>? cb) => SocialsvProtoGen.Send(
        new CancelStorySendData(),
        _ =>
        {
            ClearPlayStory();
            cb?.Invoke(new CancelStoryReceiveData());
        },
        (_, _) => cb?.Invoke(null));

    /// <summary>Ends the story that plays. What it gives once is taken and waits to be shown.</summary>
    public void EndStory(Action? cb)
    {
        if (PlayerData.Store?.user_play_story is { state: PlayStoryState.WaitReceiveOnceReward })
        {
            SocialsvProtoGen.Send(new ReceiveStoryOnceRewardSendData(), data =>
            {
                RewardManager.instance.AddReward(data.once_rewards);
                ClearPlayStory();
                cb?.Invoke();
            });
            return;
        }

        if (PlayerData.Store?.user_play_story is not null)
            ClearPlayStory();
        cb?.Invoke();
    }

    public void ClearPlayStory() => (storyId, isBattleWin) = (0, false);

    /// <summary>Forgets what the last story changed.</summary>
    public void InitPrevData()
    {
        prevStorySubGoalFlag = 0;
        CardManager.instance.prevAssistExpDic.Clear();
        CardManager.instance.prevBattleExpDic.Clear();
        CardManager.instance.prevCPDic.Clear();
        UserManager.instance.prevFactionExp = new int[UserManager.instance.prevFactionExp.Length];
    }

    /// <summary>Told the player's record; null when there is none. The prologue has no record yet, and gets one.</summary>
    public void GetStory(int story_id, Action<UserStoryInfo?>? cb) => cb?.Invoke(
        story_id == 0 ? null
        : IsPrologue ? new UserStoryInfo { storyid = story_id, state = StoryState.Open }
        : OwnStories.Find(story_id));

    /// <summary>Takes up a story that was left in its midst, and tells the player's record of it; null when there is none.</summary>
    public void GetStory(UserPlayStoryInfo? played, Action<UserStoryInfo?>? cb)
    {
        if (played is not { storyid: not 0, state: not PlayStoryState.None })
        {
            cb?.Invoke(null);
            return;
        }

        (storyId, limitStoryUniqId) = (played.storyid, played.limit_story_uniqid);
        isBattleWin = played.state == PlayStoryState.WaitReceiveOnceReward
            || PlayerData.Store?.user_battle is { play_state: PlayBattleState.WaitBattleEnd };
        GetStory(storyId, cb);
    }

    /// <summary>Asks what waits for the player in a story. That of the prologue is known here.</summary>
    public void GetStoryDetailReceiveData(int story_id, Action<GetStoryDetailReceiveData>? cb, WarningCallback? cb_warning)
    {
        if (IsPrologue)
        {
            Keep(GetPrologueDetail());
            return;
        }

        SocialsvProtoGen.Send(new GetStoryDetailSendData { storyid = story_id }, Keep, cb_warning);

        void Keep(GetStoryDetailReceiveData detail)
        {
            storyDetailData = detail;
            cb?.Invoke(detail);
        }
    }

    public void GetLimitStory(long uniqid, Action<UserLimitStoryInfo?>? cb)
    {
        var stories = PlayerData.Store?.user_limit_story;
        cb?.Invoke(uniqid != 0 && stories?.FindIndexByKeys(uniqid) is { } place and >= 0 ? stories.datas[place] : null);
    }

    private static GetStoryDetailReceiveData GetPrologueDetail()
    {
        var tutorial = OutGameSettings.instance.tutorial;
        return new GetStoryDetailReceiveData
        {
            recommend_power = tutorial.totalPower,
            enemies = Array.ConvertAll(tutorial.Enemies, static card =>
            {
                var row = BattleCardContainer.instance.Get(card);
                return new EnemyInfo { imageid = row?.imageid ?? 0, element = row?.element ?? ElementType.None };
            }),
        };
    }
}
