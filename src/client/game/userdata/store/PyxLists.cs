/*
 * Lists of the player's data that act on a row just before it is replaced or added. Each override
 * does its own work first and then calls the base method, which stores the new row. The card and
 * character lists save the old experience in dictionaries of the card manager; the point and story
 * lists inform managers through Tell, so a failing manager cannot stop the merge.
 */
using Paperlight;
using proto;

namespace Pyx;

/// <summary>Keeps the experience that a card had before its last change.</summary>
public class UserAssistCardInfoList : DiffResultDataManagerGen.UserAssistCardInfoList
{
    protected override void _OnUpdate(ref UserAssistCardInfo data, UserAssistCardInfo modify)
    {
        // Has to precede the base call, which overwrites data. If a card goes from 100 to 150
        // experience, 100 is kept under its unique id. A card that is new leaves no entry, as only
        // updates pass here.
        if (CardManager.isValid)
            CardManager.instance.prevAssistExpDic.Add(data.assist_card_uniqid, data.card_grow_exp, true);
        base._OnUpdate(ref data, modify);
    }
}

/// <inheritdoc cref="UserAssistCardInfoList"/>
public class UserBattleCardInfoList : DiffResultDataManagerGen.UserBattleCardInfoList
{
    protected override void _OnUpdate(ref UserBattleCardInfo data, UserBattleCardInfo modify)
    {
        if (CardManager.isValid)
            CardManager.instance.prevBattleExpDic.Add(data.battle_card_uniqid, data.card_grow_exp, true);
        base._OnUpdate(ref data, modify);
    }
}

/// <summary>Keeps the experience that a character had before its last change.</summary>
public class UserCharaInfoList : DiffResultDataManagerGen.UserCharaInfoList
{
    protected override void _OnUpdate(ref UserCharaInfo data, UserCharaInfo modify)
    {
        // The key is the character's id, and the value is the experience from the old row.
        if (CardManager.isValid)
            CardManager.instance.prevCPDic.Add(data.charaid, data.chara_exp, true);
        base._OnUpdate(ref data, modify);
    }
}

/// <summary>Tells the user manager of changed points, then the story manager.</summary>
public class UserLimitedPointInfoList : DiffResultDataManagerGen.UserLimitedPointInfoList
{
    protected override void _OnUpdate(ref UserLimitedPointInfo data, UserLimitedPointInfo modify)
    {
        // Each manager gets its own Tell, so a failure in the user manager keeps neither the story
        // manager nor the merge from running.
        DiffResultDataManager.Tell(UserManager.isValid ? UserManager.instance.OnDiffUserLimitedPointReceive : null, data, modify);
        DiffResultDataManager.Tell(StoryManager.isValid ? StoryManager.instance.OnUpdateUserLimitedPointInfoList : null, data, modify);
        base._OnUpdate(ref data, modify);
    }
}

/// <summary>Tells the story manager of new and changed stories.</summary>
public class UserStoryInfoList : DiffResultDataManagerGen.UserStoryInfoList
{
    protected override void _OnUpdate(ref UserStoryInfo data, UserStoryInfo modify)
    {
        // Changed stories are reported without the IsOpen test that new ones must pass.
        DiffResultDataManager.Tell(StoryManager.isValid ? StoryManager.instance.OnUpdateUserStoryInfo : null, data, modify);
        base._OnUpdate(ref data, modify);
    }

    protected override void _OnAdd(UserStoryInfo modify)
    {
        // A story that is not open is added silently; a later change to it is reported by
        // _OnUpdate.
        if (UserStoryInfoEx.IsOpen(modify))
            DiffResultDataManager.Tell(StoryManager.isValid ? StoryManager.instance.OnAddUserStoryInfo : null, modify, false);
        // The row joins the list only here, after the manager was told. Leaving this out would
        // also spoil the places that SetList notes before it adds a row.
        base._OnAdd(modify);
    }
}
