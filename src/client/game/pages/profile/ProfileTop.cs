/*
 * Fills the profile page with the player's own data and shows what the pages opened from it have
 * changed. OnPretreat asks for the profile or stores a picked card; OnInitialize then builds a
 * ProfileInfo, shows it through the base class, and waits for the linked templates before it
 * writes the title and the card icon. OnReturn goes by the name of the page in the event and
 * rewrites only the part that page changes.
 */
using System;
using System.Collections;
using System.Linq;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The player's own profile. From here name, comment, card and title are changed.</summary>
public class ProfileTop : ProfileBase
{
    /// <summary>Where the player picks the card of the profile.</summary>
    internal const string Picker = "ProfileIconInventory";

    /// <summary>The large picture of the profile card.</summary>
    public SplitAlphaImage img_CardImage = null!;

    public TemplateLinker lnk_NickNameIcon = null!;
    public Text? txt_GuildName;

    /// <summary>The player's number, with a button that copies it; seen by those who have one.</summary>
    public SceneObject? go_UserID;

    /// <summary>
    /// Set in OnInitialize once its linker is instantiated; ShowTitle must not run before that.
    /// </summary>
    private UserTitleIcon userTitleIcon = null!;

    private static UserManager User => UserManager.instance;

    private static OfflineManager Offline => OfflineManager.instance;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // An event from the picker carries a card, which is stored here so that CreateInfo can
        // read the player's card afterwards. Any other event asks for the profile instead.
        if (ev.page != Picker)
            User.SendGetMyUserProfileSend(null, null);
        else
            TakeCard(ev);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // Has to come first: CreateInfo reads the arena class from it, and Initialize the
        // rankings.
        userProfile = User.userProfile;
        var info = CreateInfo();
        Initialize(info);
        TemplateParts.Show(go_UserID, info.userId > 0);
        // Looks again each frame, because the icon can be taken only from an instantiated
        // template.
        while (!lnk_NickNameIcon.isInstantiated)
            yield return null;
        userTitleIcon = TemplateParts.Take<UserTitleIcon>(lnk_NickNameIcon)!;
        ShowTitle();
        // The pattern matches only a linker that exists and is not ready, so a page without one
        // does not wait forever.
        while (lnk_ProfileCardIcon is { isInstantiated: false })
            yield return null;
        profileCardIcon = TemplateParts.Take<ProfileCardIcon>(lnk_ProfileCardIcon);
        SetIcon(info.cardId, info.nowClass, User.trialCompleteFlag);
        // Only clears the text for a player without a guild; with one, it is left alone.
        if (txt_GuildName != null && User.guild is null)
            txt_GuildName.Content = "";
        yield return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Menu);
        base.OnPageStart();
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        switch (ev.page)
        {
            // A missing or empty text leaves the name that is shown. ProfileEditBase adds the
            // typed text to the event once it is saved.
            case "ProfileUserNameEdit" when ev.GetString(0) is { Length: > 0 } name:
                txt_UserName.Content = TextParser.AsTyped(name);
                break;
            case "ProfileUserCommentEdit" when ev.GetString(0) is { Length: > 0 } comment:
                txt_Comment.Content = TextParser.AsTyped(comment);
                break;
            // The condition does the storing itself. If it fails, the icon stays as it is.
            case Picker when TakeCard(ev):
                // The picker changes only the card, so the icon keeps the class that it already
                // has.
                SetIcon(ev.GetInt(0), profileCardIcon != null ? profileCardIcon.arenaClass : ArenaClassClass.None, User.trialCompleteFlag);
                break;
            case "ProfileUserTitle":
                ShowTitle();
                break;
        }

        return base.OnReturn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "OnIDCopyButton":
                Clipboard.Text = Preferences.GetText(UserManager.USER_ID_KEY, "-");
                // The event still goes on to the base class, unlike the one for the history
                // detail, which ends here.
                break;
            case "ToArenaLeagueHistoryDetail":
                OpenArenaLeagueHistoryDetail(ev.id);
                return true;
        }

        return base.OnEvent(ev);
    }

    /// <summary>A card that nobody knows any more leaves the old picture.</summary>
    protected override void OnLoadIcon()
    {
        if (profileCardIcon != null && CardContainerEx.Find(profileCardIcon.cardID) is { } card)
            CardManager.instance.SetCardCutinImage(img_CardImage, card.imageid, false);
    }

    /// <summary>Stores the card that was picked. False without one, or when the disk would not take it.</summary>
    private static bool TakeCard(PageEvent ev)
    {
        // The card must be saved before the preferences are written, so that a failed save does
        // not leave them naming a card that was not taken.
        if (ev.ints.Count == 0 || !Offline.SaveProfileCardId(ev.GetInt(0)))
            return false;
        Preferences.Set("select_profile_cardid", ev.GetInt(0));
        Preferences.Set("select_favorite_charaid", ev.GetInt(0));
        return true;
    }

    private void ShowTitle()
    {
        userTitleIcon.ShowTitle(User.userTitle, User.userTitleParam);
    }

    private ProfileInfo CreateInfo()
    {
        // Null before there is any player data; level and counts then become 0.
        var status = PlayerData.Store?.user_status;
        // The class in the loaded profile comes first, and the one that UserManager holds is used
        // only if that is missing.
        var arenaClass = userProfile?.arena_class_info ?? User.arenaClassProfileInfo;
        // An offline user gets the id 0, which the base class writes as "-" and for which
        // OnInitialize hides go_UserID.
        var info = new ProfileInfo
        {
            name = User.username,
            level = status?.rank ?? 0,
            totalPower = GetTotalPower(),
            comment = GetComment(User.userComment),
            userId = Offline.isOfflineUser ? 0 : User.playerID,
            cardId = User.userProfileCardId,
            questClear = status?.quest_complete_num ?? 0,
            unlockCard = status?.battle_card_num ?? 0,
            unlockAssistCard = status?.assist_card_num ?? 0,
            bestClass = arenaClass?.best_class ?? ArenaClassClass.None,
            nowClass = arenaClass?.last_class ?? ArenaClassClass.None,
        };
        // Arenas of other types are passed over. A type that does not occur keeps its -1, which
        // ShowArena treats as no rank; if one occurs twice, the later entry wins.
        foreach (var arena in PlayerData.Store?.user_arena ?? [])
        {
            if (arena.arena_type == ArenaType.Normal)
                (info.arenaGroup, info.arenaRank, info.arenaBestRank) = (arena.arena_groupid, arena.arena_last_rank, arena.arena_best_rank);
            else if (arena.arena_type == ArenaType.Trinity)
                (info.arenaTrinityGroup, info.arenaTrinityRank, info.arenaTrinityBestRank) =
                    (arena.arena_groupid, arena.arena_last_rank, arena.arena_best_rank);
        }

        return info;
    }

    private static int GetTotalPower()
    {
        if (PlayerData.Store is not { } player)
            return 0;
        // Added up as long, since the sums could pass the range of int: 2,000,000,000 and
        // 500,000,000 together are shown as 2,147,483,647 instead of turning negative.
        long power = player.user_battle_card.Sum(static card => (long)UserCardInfoEx.Total(card))
            + player.user_assist_card.Sum(static card => (long)UserCardInfoEx.Total(card));
        return (int)long.Min(power, int.MaxValue);
    }
}
