/*
 * Shows a player's profile from a ProfileInfo that a derived page fills in. Initialize is the way
 * in: it copies the rankings, brings the ProfileManager, wires the tabs and then writes the
 * player, the progress and the classes. The derived page has to set userProfile before Initialize,
 * and profileCardIcon before SetIcon, which otherwise does nothing. OnLoadIcon is handed to the
 * icon as its callback, for derived pages to override.
 */
using System;
using System.Globalization;
using System.Linq;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Shows a player: who they are, how far they have come, and where they stood in past tournaments.</summary>
public abstract partial class ProfileBase : Page
{
    /// <summary>Stands there for players who have chosen no card.</summary>
    private const int DefaultCard = 100111001;

    private const ArenaClassClass DefaultClass = ArenaClassClass.Iron1;
    private const string Texts = "profile_info";

    // One for each display.
    public Toggle[] tgl_tabs = [];
    /// <summary>
    /// Indexed by the number of a Display, as tgl_tabs is, so both arrays must keep the order of
    /// that enum.
    /// </summary>
    public SceneObject[] go_Contents = [];

    public Text txt_UserLevel = null!;
    public Text txt_TotalPower = null!;
    public Text txt_UserID = null!;
    public Text txt_Quest = null!;

    /// <summary>All about the goals of the main story; seen where there are any.</summary>
    public SceneObject? go_Quest;

    public Text txt_ArenaGroup = null!;
    public Text txt_ArenaRank = null!;
    public Text txt_ArenaBestRank = null!;
    public Text txt_ArenaTrinityGroup = null!;
    public Text txt_ArenaTrinityRank = null!;
    public Text txt_ArenaTrinityBestRank = null!;
    public Text txt_UnlockCharacter = null!;
    public Text txt_UnlockAssist = null!;
    public Text txt_Comment = null!;
    public Text txt_UserName = null!;
    public TemplateLinker? lnk_CharacterTmbLinker;
    public TemplateLinker? lnk_ProfileCardIcon;
    public Text? txt_BestClass;
    public Text? txt_NowClass;
    public TemplateLinker? lnk_BestClass;
    public TemplateLinker? lnk_NowClass;

    protected ProfileCardIcon? profileCardIcon;
    protected GetUserProfileReceiveData? userProfile;

    private Display display;
    /// <summary>
    /// Null until QuestCount is first read. The stories are then counted once, and the page keeps
    /// the number.
    /// </summary>
    private int? questCount;

    /// <summary>What the tabs show.</summary>
    public enum Display
    {
        Profile,
        Progress,
        ArenaLeagueHistory,
    }

    private static AccountSetting Gone => OutGameSettings.instance.accountSetting;

    /// <summary>The stories of the main story that have a goal.</summary>
    private int QuestCount => questCount ??=
        StoryContainer.instance.Gets(StoryType.Main, -1, -1, -1, true).Count(static story => story.subgoalid1 != 0);

    public void Initialize(ProfileInfo info)
    {
        // Reads userProfile, so a page that sets it later would show an empty history.
        CreateArenaLeagueItemList();
        TemplateParts.Show(lnk_CharacterTmbLinker, false);
        // Adds the manager to this page unless there is one already, so it is there for the title
        // pages.
        ProfileManager.Bring(this);
        display = Display.Profile;
        for (int i = 0; i < tgl_tabs.Length; i++)
        {
            // Each turn of the loop has its own copy. A handler that captured i instead would see
            // the length of the array by the time a tab is touched.
            var tab = (Display)i;
            tgl_tabs[i].SetSilently(tab == display);
            tgl_tabs[i].ValueChanged = isOn =>
            {
                // The tab that goes off is ignored, since the one that comes on does the switching
                // for both.
                if (isOn)
                    ChangeDisplay(tab);
            };
        }

        // The first display is switched to by hand, without waiting for a tab to report a change.
        ChangeDisplay(display);
        ShowPlayer(info);
        ShowProgress(info);
        ShowClass(info.bestClass, txt_BestClass, lnk_BestClass);
        ShowClass(info.nowClass, txt_NowClass, lnk_NowClass);
    }

    public void ChangeDisplay(Display tab)
    {
        display = tab;
        // Progress has the number 1, for example, so only go_Contents[1] stays active.
        for (int i = 0; i < go_Contents.Length; i++)
            go_Contents[i].SetActive(i == (int)tab);
        // The history is filled when its tab is chosen, and anew at each choice.
        if (tab == Display.ArenaLeagueHistory)
            UpdateArenaLeagueHistoryList();
    }

    public void SetIcon(int cardId, ArenaClassClass arenaClass, int trialCompleteFlag)
    {
        if (profileCardIcon == null)
            return;
        // Card 0 and class None mean that nothing was chosen, and are replaced by DefaultCard and
        // DefaultClass before the icon gets them.
        profileCardIcon.Initialize(
            cardId == 0 ? DefaultCard : cardId, arenaClass == ArenaClassClass.None ? DefaultClass : arenaClass, trialCompleteFlag,
            OnLoadIcon);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TemplateParts.Show(lnk_ProfileCardIcon, true);
    }

    /// <summary>The profile card is there.</summary>
    protected virtual void OnLoadIcon()
    {
    }

    /// <summary>What a comment of nothing but blanks is replaced by.</summary>
    internal static string GetComment(string comment) => string.IsNullOrWhiteSpace(comment) ? Utility.Text(Texts, 7) : comment;

    private void ShowPlayer(ProfileInfo info)
    {
        bool isGone = info.isDeleteUser;
        // The name is written even for a deleted user, while level, comment and power are replaced
        // by the texts of the settings.
        txt_UserName.Content = TextParser.AsTyped(info.name);
        txt_UserLevel.Content = isGone ? Gone.deleteUserRank : Write(info.level);
        // The order of the checks matters: an id of 0 or less gives "-" even for a deleted user,
        // and only a real number is replaced by the text for deleted ones.
        txt_UserID.Content = info.userId <= 0 ? "-" : isGone ? Gone.deleteUserID : Utility.Text(Texts, 3, info.userId);
        txt_Comment.Content = isGone ? Gone.deleteUserProfile : TextParser.AsTyped(info.comment);
        txt_TotalPower.Content = isGone ? Gone.deleteUserTotalPower : Write(info.totalPower);
    }

    private void ShowProgress(ProfileInfo info)
    {
        // With 12 of 40 goals cleared this reads "12/40".
        txt_Quest.Content = $"{Write(info.questClear)}/{Write(QuestCount)}";
        TemplateParts.Show(go_Quest, QuestCount > 0);
        ShowArena(info.arenaGroup, info.arenaRank, info.arenaBestRank, txt_ArenaGroup, txt_ArenaRank, txt_ArenaBestRank);
        ShowArena(
            info.arenaTrinityGroup, info.arenaTrinityRank, info.arenaTrinityBestRank, txt_ArenaTrinityGroup, txt_ArenaTrinityRank,
            txt_ArenaTrinityBestRank);
        txt_UnlockCharacter.Content = Utility.Text(Texts, 6, Write(info.unlockCard));
        txt_UnlockAssist.Content = Utility.Text(Texts, 6, Write(info.unlockAssistCard));
    }

    private void ShowArena(int group, int rank, int bestRank, Text groupText, Text rankText, Text bestRankText)
    {
        // Rank 0 counts as no arena, just like the -1 that ProfileInfo starts with. All three
        // texts then say the same, and the group and the best rank are not looked at.
        if (rank <= 0)
        {
            groupText.Content = rankText.Content = bestRankText.Content = Utility.Text(Texts, 0);
            return;
        }

        groupText.Content = Utility.Text(Texts, 5, group);
        rankText.Content = Utility.Text(Texts, 4, Write(rank));
        bestRankText.Content = Utility.Text(Texts, 4, Write(bestRank));
    }

    private static void ShowClass(ArenaClassClass arenaClass, Text? name, TemplateLinker? emblem)
    {
        // A class without a row leaves the name and the emblem as they were, so after a second
        // Initialize they may still be those of the earlier class.
        if (ArenaClassContainer.instance.Get((int)arenaClass) is not { } row)
            return;
        TemplateParts.Write(name, row.className);
        ArenaLeagueClassIcon.ShowClass(TemplateParts.Take<ArenaLeagueClassIcon>(emblem), arenaClass);
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>What there is to say of a player.</summary>
    public class ProfileInfo
    {
        public string name = "";
        public int level;
        public int totalPower;
        public string comment = "";
        public int userId;
        public int cardId;
        public bool isAssistCard;
        public int questClear;

        // Below 0 for those who were in no arena.
        public int arenaGroup = -1;
        public int arenaRank = -1;
        public int arenaBestRank = -1;
        public int arenaTrinityGroup = -1;
        public int arenaTrinityRank = -1;
        public int arenaTrinityBestRank = -1;

        public int unlockCard;
        public int unlockAssistCard;
        public ArenaClassClass bestClass;
        public ArenaClassClass nowClass;
        public bool isDeleteUser;
    }
}
