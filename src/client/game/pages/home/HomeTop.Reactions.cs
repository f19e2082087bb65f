using System;
using Engine;
using Quarn;
using static Paperlight.HomeManager.CharaReactionData;

namespace Paperlight;

/// <summary>What the favourite says: which line, in a bubble, with voice, face and motion, and what follows it.</summary>
public partial class HomeTop
{
    /// <summary>Of the time for a line, in which its speaker's mouth moves.</summary>
    private const float SpeakingShare = 0.9f;

    /// <summary>The bubble.</summary>
    public SceneObject? go_CharaSerif;
    public Text? txt_Name;
    public TextProhibition? txt_Serif;
    public TextSpeed? txtsp_Serif;

    /// <summary>Seconds until the next line of a conversation.</summary>
    public float wait_Serif = 4f;

    /// <summary>How many lines are drawn, of which one is said.</summary>
    public int trialsGetReactionNum = 10;

    /// <summary>A part of a living model was touched.</summary>
    /// <param name="parts">The number of a <see cref="Navigator.PartType"/>.</param>
    /// <param name="target_idx">1 for the second of a pair.</param>
    public static void PlayPortrait2dMessage(int parts, int target_idx)
    {
        if (Home.homeTop is { } page)
            page.PlayPortrait2d(target_idx, parts);
    }

    /// <summary>Somebody who is only a picture was touched.</summary>
    public void PlayReaction()
    {
        var info = Home.favoriteInfo;
        Say(info.costume_id < 1
            ? () => Home.GetReactionRandomIncludCard((int)ReactionType.CHARACTER_TAP, info.cardid, true)
            : () => Home.GetReactionRandom((int)ReactionType.CHARACTER_TAP, true));
    }

    /// <summary>The player comes home, or turns to somebody.</summary>
    public void PlayHomeTrance()
    {
        if (bubble.IsShown || UserManager.instance.isAppointmentTime)
            return;
        var occasion = FindGreeting();
        isFirstTime = false;
        Say(() => Home.GetReactionRandom((int)occasion, true));
    }

    public void PlayPortrait2d(int target_idx, int reactionTypeNum)
    {
        if (isChangingNavigator || navigator is { isLoading: true } || PageManager.instance.skitContext is { hierarchy.count: > 0 })
            return;
        int type = (int)GetReactionType(target_idx, reactionTypeNum);
        Say(() => Home.charaPortrait2dReactionData.GetRandom(type));
    }

    public ReactionType GetReactionType(int target_idx, int reactionTypeNum)
    {
        if (UserCharaInfoEx.GetCharaInfo(Home.favoriteCharaID) is null)
            return ReactionType.PORTRAIT2D_HEAD_CP1;
        return ((Navigator.PartType)reactionTypeNum, target_idx) switch
        {
            (Navigator.PartType.HEAD, 1) => ReactionType.PORTRAIT2D_SUB_HEAD_CP1,
            (Navigator.PartType.BODY, 1) => ReactionType.PORTRAIT2D_SUB_BODY_CP1,
            (Navigator.PartType.ARM, 1) => ReactionType.PORTRAIT2D_SUB_ARM_CP1,
            (Navigator.PartType.BODY, _) => ReactionType.PORTRAIT2D_BODY_CP1,
            (Navigator.PartType.ARM, _) => ReactionType.PORTRAIT2D_ARM_CP1,
            _ => ReactionType.PORTRAIT2D_HEAD_CP1,
        };
    }

    /// <summary>Nothing more of the conversation follows, and its voice ends.</summary>
    public void StopVoice() => bubble.StopVoice();

    /// <summary>The first occasion that it is, and for which whoever is there has a line.</summary>
    private ReactionType FindGreeting()
    {
        if (isFirstTime && Knows(ReactionType.HOME_FIRST))
            return ReactionType.HOME_FIRST;
        return ReactionType.HOME_TRANSITION;

        static bool Knows(ReactionType occasion) => Home.GetReaction((int)occasion, true, 0) is not null;
    }

    /// <summary>Of the lines that are drawn, says the one that has not been heard for longest.</summary>
    private void Say(Func<Reaction?> draw)
    {
        Reaction? line = null;
        for (int i = 0; i < trialsGetReactionNum; i++)
        {
            var drawn = draw();
            if (drawn is null || (line is not null && Home.GetTurn(drawn) >= Home.GetTurn(line)))
                continue;
            line = drawn;
        }

        if (line is { text.Length: > 0 })
            _PlayReaction(line, Home.favoriteInfo);
        else
            Home.prevReaction = new Reaction();
    }

    /// <summary>Bubble, face, mouth and motion begin together. After a while the next line of the conversation follows.</summary>
    private void _PlayReaction(Reaction line, UserManager.FavoriteInfo info)
    {
        Home.prevReaction = line;
        MakeRoom(info, line.speker_idx);
        bubble.Say(FindSpeaker(line, info), line, () =>
        {
            if (line.next_talk is { } next)
                _PlayReaction(next, info);
        });
        if (navigator != null && info.is_anime != 0)
        {
            navigator.serifTimer = wait_Serif * SpeakingShare;
            navigator.SetAnimReaction(line, null, null);
        }
        else if (navigator != null && info.costume_id > 0)
        {
            navigator.UpdateActorFace(line.face_id);
        }

        if (TutorialManager.isValid)
        {
            TutorialManager.instance.onPlaySubTutorial -= bubble.Hide;
            TutorialManager.instance.onPlaySubTutorial += bubble.Hide;
        }
    }

    private static string FindSpeaker(Reaction line, UserManager.FavoriteInfo info)
    {
        if (line.speker_idx < 0 || CharaCombinationContainer.instance.Get(info.charaid) is not { } pair)
            return info.name;
        return CharaContainer.instance.Get(line.speker_idx == 0 ? pair.charaid1 : pair.charaid2)?.shortName() ?? info.name;
    }
}
