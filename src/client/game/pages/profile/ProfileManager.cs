using System;
using System.Globalization;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// The player's titles, in the order that the player has chosen. It lives as long as the page that has brought it, and the pages above
/// that one read it.
/// </summary>
public partial class ProfileManager : SceneSingleton<ProfileManager>
{
    /// <summary>Stands in the words about a title for the name of the character that it belongs to.</summary>
    public const string USER_TITLE_INFO_CHARA_NAME_LABEL = "<chara_name>";

    private const string SortKey = "usertitle_sort";
    private const string SortDirKey = "usertitle_sort_dir";
    private const int Ascending = 1;

    /// <summary>By what the titles are sorted. The numbers are stored.</summary>
    public enum UserTitleSortType
    {
        Rarity,
        Name,
        Time,
    }

    /// <summary>Only those that the player has.</summary>
    public Lenient.List<UserTitleData> userTitles { get; private set; } = new();

    public int haveUserTitleCount { get; private set; }

    public UserTitleSortType userTitleSortType { get; private set; }

    /// <summary>1 for ascending.</summary>
    public int userTitleSortDir { get; private set; }

    /// <summary>For pages that need it, and may have come without the one below them.</summary>
    internal static void Bring(Page page)
    {
        if (!isValid)
            page.SceneObject.Add<ProfileManager>();
    }

    public void Initialize()
    {
        userTitles = new();
        userTitleSortType = (UserTitleSortType)Preferences.GetInt(SortKey);
        userTitleSortDir = Preferences.GetInt(SortDirKey);
        UpdateUserTitleList();
    }

    /// <summary>Reads anew what the player has.</summary>
    public void UpdateUserTitleList()
    {
        userTitles.Clear();
        haveUserTitleCount = 0;
        AddUserTitleList(UserTitleContainer.instance.Rows());
        SortUserTitleList(userTitleSortType, userTitleSortDir);
    }

    public void AddUserTitleList(UserTitleContainer.Item[] rows)
    {
        foreach (var row in rows)
        {
            if (!ScheduleTags.IsReleased(row.scheduleTag) || UserManager.instance.GetUserTitleInfo(row.key) is not { } info)
                continue;
            userTitles.Add(new UserTitleData
            {
                id = row.key,
                enable = true,
                gettime = info.received_time,
                rarity = UserTitleId.RarityType(row.key),
                item = row,
                info = info,
            });
            haveUserTitleCount++;
        }
    }

    /// <summary>Equal ones stand in the order of their ids, whichever way the others go. The choice is stored.</summary>
    public void SortUserTitleList(UserTitleSortType type, int dir)
    {
        (userTitleSortType, userTitleSortDir) = (type, dir);
        Comparison<UserTitleData>? order = type switch
        {
            UserTitleSortType.Rarity => static (a, b) => a.rarity.CompareTo(b.rarity),
            UserTitleSortType.Name => static (a, b) => FoldedText.Compare(a.item.yomigana, b.item.yomigana),
            UserTitleSortType.Time => static (a, b) => a.gettime.CompareTo(b.gettime),
            _ => null,
        };
        if (order is not null)
        {
            userTitles.Sort((a, b) => order(a, b) switch
            {
                0 => a.id.CompareTo(b.id),
                var found => dir == Ascending ? found : -found,
            });
        }

        Preferences.Set(SortKey, (int)type);
        Preferences.Set(SortDirKey, dir);
    }

    public UserTitleData? GetUserTitle(int id) => userTitles.Find(static (title, id) => title.id == id, id);

    /// <summary>What the author says about a title, with its number and the name of its character.</summary>
    public string GetUserTitleInfoText(UserTitleContainer.Item? row, int param)
    {
        if (row is null)
            return "";
        string text = row.info.Replace("[PARAM]", param.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        bool hasName = UserTitleId.Category(row.key) == UserTitleCategory.CharaBenefit
            && text.Contains(USER_TITLE_INFO_CHARA_NAME_LABEL, StringComparison.Ordinal);
        if (!hasName || CharaContainer.instance.Get(UserTitleId.Group(row.key)) is not { } character)
            return text;
        // The sentence must not break within a name.
        return text.Replace(USER_TITLE_INFO_CHARA_NAME_LABEL, character.name, StringComparison.Ordinal).Replace(' ', '\u00a0');
    }

    public void SendSetUserTitle(int id, Action<SetUserTitleReceiveData>? onSuccess, SocialsvProtoGen.RecvWarningCallback? onWarning) =>
        SocialsvProtoGen.Send(new SetUserTitleSendData { user_titleid = id }, reply => onSuccess?.Invoke(reply), onWarning);

    /// <summary>The player has seen these.</summary>
    public void SendCheckUserTitle(
        int[] ids, Action<CheckUserTitleReceiveData>? onSuccess, SocialsvProtoGen.RecvWarningCallback? onWarning) =>
            SocialsvProtoGen.Send(new CheckUserTitleSendData { user_titleids = ids }, reply => onSuccess?.Invoke(reply), onWarning);

    protected override void OnCreated()
    {
        base.OnCreated();
        Initialize();
    }

    /// <summary>A title that the player has.</summary>
    public class UserTitleData
    {
        public int id;
        public bool enable;
        public bool isNew;

        /// <summary>When it was received, in seconds since 1970.</summary>
        public uint gettime;

        public int rarity;
        public UserTitleContainer.Item item = null!;
        public UserUserTitleInfo? info;

        /// <summary>The number in its words, or the place that was reached.</summary>
        public int param => info?.user_title_param ?? 0;
    }
}
