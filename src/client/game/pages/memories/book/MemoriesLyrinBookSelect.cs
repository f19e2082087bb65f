using System.Collections;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The album of the characters, by page or by name.</summary>
public class MemoriesLyrinBookSelect : Page
{
    /// <summary>Where it is kept that a character has not been looked at yet.</summary>
    public const string NEW_KEY_NAME_FMT = "LyrinBook_New_{0}";

    public DynamicList lst_List = null!;
    public TextEx txt_Sort = null!;

    private Sort sort;

    public enum Sort
    {
        ID,
        NAME,
    }

    /// <summary>Those who are listed, for all pages of the book.</summary>
    public static Lenient.List<LyrinBookData> dataList { get; } = new();

    /// <summary>Only characters with this in their names are listed; empty for all.</summary>
    public static string filterName { get; set; } = "";

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        (filterName, sort) = ("", Sort.ID);
        UpdateDisplay();
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        if (ev is { page: "MemoriesLyrinBookFilter", name: "[YES]" })
            UpdateDisplay();
        else if (ev.page == "MemoriesLyrinBookDetail")
            lst_List.UpdateAllItem(true);
        return base.OnReturn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Sort":
                sort = sort == Sort.ID ? Sort.NAME : Sort.ID;
                UpdateDisplay();
                return true;
            case "Select":
                PostEvent("ToDetail", ev.id);
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    private void UpdateDisplay()
    {
        string filter = CharaUtility.GetFilterCharacterName(filterName);
        var characters = CharaContainer.instance.items.Where(
            row => row.scheduleTag2.Length > 0 && ScheduleTags.IsReleased(row.scheduleTag2) && !CharaUtility.IsFilterName(filter, row));
        characters = sort == Sort.ID
            ? characters.OrderBy(static row => row.lyrinBookSortID != 0 ? row.lyrinBookSortID : row.key)
            : characters.OrderBy(static row => FoldedText.GetSortKey(row.kana), System.StringComparer.Ordinal);
        txt_Sort.Content = Utility.Text("lyrinbook_sort", sort == Sort.ID ? 1 : 2);
        dataList.SetArray([.. characters.Select(static row => new LyrinBookData(row))]);
        lst_List.Initialize(dataList.Count);
    }

    /// <summary>A character of the book.</summary>
    public sealed record LyrinBookData(CharaContainer.Item item)
    {
        public string name => item.name_lyrinbook.Length > 0 ? item.name_lyrinbook : item.name;

        /// <summary>The figure of the portrait.</summary>
        public int figure => item.imageid_lyrinbook > 0 ? item.imageid_lyrinbook : item.imageid;
    }
}
