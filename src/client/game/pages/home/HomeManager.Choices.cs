/*
 * Builds the list of characters, and for one character the list of cards and costumes, from
 * PlayerData.Store and CardManager. The public filter and sort fields are read only while
 * UpdateCharaList runs, so a change to them shows after the next call. What the player has already
 * seen is kept in Preferences: both updates read those marks while they fill a list and write them
 * afterwards, so an entry stays new in the list just built and is no longer new in the next.
 * UpdateCostumeList pays no heed to the filters.
 */
using System;
using System.Globalization;
using Engine;

namespace Paperlight;

/// <summary>From whom and what the player chooses who lives at home. What they see for the first time is marked as new once.</summary>
public partial class HomeManager
{
    public bool isCheckFilterCharacterName;

    /// <summary>Of <see cref="MyCharaFilterBit"/>. None of them shows everyone, as all do.</summary>
    public uint filterFlags;

    public MyCharaSortType sortChara;
    public CardSortDir sortDir = CardSortDir.Up;
    public string filterCharacterName = "";

    /// <summary>What the page of costumes shows at the moment.</summary>
    public CostumeData tempCostumeData;

    /// <summary>By its toggle.</summary>
    public enum MyCharaFilter
    {
        Science,
        Magic,
        Other,
        /// <summary>
        /// Must stay last: it is 3 because three toggles stand before it.
        /// </summary>
        sizeof_Filter,
    }

    /// <summary>
    /// The bit of a toggle is 1 shifted left by its MyCharaFilter number, so Other, number 2, is 4,
    /// and FactionAll is 7. A change in one enum needs the same in the other.
    /// </summary>
    [Flags]
    public enum MyCharaFilterBit : uint
    {
        Science = 1,
        Magic = 2,
        Other = 4,
        FactionAll = Science | Magic | Other,
    }

    public enum MyCharaSortType
    {
        Popularity,
        Syllabary,
        CpRank,
        sizeof_Sort,
    }

    /// <summary>The first one stands for nobody.</summary>
    public Lenient.List<CharaData> charaList { get; } = new();

    /// <summary>A character's cards, then costumes, then those that two wear together.</summary>
    public Lenient.List<CostumeData> costumeList { get; } = new();

    /// <summary>
    /// Sets only the inputs back; charaList keeps its old rows until UpdateCharaList is called.
    /// </summary>
    public void FilterClear()
    {
        isCheckFilterCharacterName = false;
        filterFlags = 0;
        sortChara = MyCharaSortType.Popularity;
        sortDir = CardSortDir.Up;
        filterCharacterName = "";
    }

    public void UpdateCharaList()
    {
        charaList.Clear();
        string name = CharaUtility.GetFilterCharacterName(filterCharacterName);
        // Without a store the loop has nothing to go through, and the list ends up with the row
        // for nobody alone.
        foreach (var record in PlayerData.Store?.user_chara ?? [])
        {
            var row = CharaContainer.instance.Get(record.charaid);
            // IsFilterName answers true for a character to be left out, IsWanted for one to be
            // kept, hence the single negation.
            if (row is null || CharaUtility.IsFilterName(name, row) || !IsWanted(row.faction))
                continue;
            charaList.Add(new CharaData
            {
                charid = record.charaid,
                cpRank = record.chara_rank,
                charaName = row.kana,
                isNew = !HasSeen("chara", record.charaid),
            });
        }

        // Sorting comes before the row for nobody is put in; otherwise its -1 and empty name would
        // be sorted among the others.
        charaList.Sort(System.Collections.Generic.Comparer<CharaData>.Create(CompareCharas));
        // The marks are written only now, and isNew in the rows is not touched, so the page can
        // still show it.
        foreach (var chara in charaList)
        {
            if (chara.isNew)
                See("chara", chara.charid);
        }

        charaList.Insert(0, new CharaData { charid = CharaData.Nobody, charaName = "" });
    }

    /// <param name="charaid">Whose.</param>
    /// <param name="erase_new_mark">They are not new the next time.</param>
    public void UpdateCostumeList(int charaid, bool erase_new_mark)
    {
        costumeList.Clear();
        // AddCard asks CardManager.instance for the illustration, so it may run only behind this
        // check. Costumes need no manager and are listed in either case.
        if (CardManager.isValid)
        {
            foreach (var card in CardManager.instance.battleCardList ?? [])
                AddCard(charaid, card.battle_cardid);
            foreach (var card in CardManager.instance.assistCardList ?? [])
                AddCard(charaid, card.assist_cardid);
        }

        // Two passes over the same costumes, each taking one half, give the order without a sort.
        AddCostumes(charaid, false);
        AddCostumes(charaid, true);
        foreach (var choice in costumeList)
        {
            if (!erase_new_mark || !choice.isNew)
                continue;
            // Exactly one of the two numbers is set, and cards and costumes have marks of their
            // own.
            if (choice.cardid > 0)
                See("card", choice.cardid);
            else
                See("costume", choice.costumeid);
        }
    }

    private static bool HasSeen(string kind, int id) => Preferences.GetInt(SeenKey(kind, id)) != 0;

    private static void See(string kind, int id) => Preferences.Set(SeenKey(kind, id), 1);

    /// <summary>
    /// The kind keeps equal numbers apart: character 12 has "private_chara_new_12", card 12
    /// "private_card_new_12". A changed format would make everything seen so far new again.
    /// </summary>
    private static string SeenKey(string kind, int id) => string.Create(CultureInfo.InvariantCulture, $"private_{kind}_new_{id}");

    private bool IsWanted(Faction faction)
    {
        // The mask drops bits that belong to no faction, so filterFlags of 8 counts as 0 and shows
        // everyone.
        var wanted = (MyCharaFilterBit)filterFlags & MyCharaFilterBit.FactionAll;
        // Decided before the faction is looked at, so a character of a faction the switch below
        // doesn't know is shown here, but under no narrower filter.
        if (wanted is 0 or MyCharaFilterBit.FactionAll)
            return true;
        var own = faction switch
        {
            Faction.Science => MyCharaFilterBit.Science,
            Faction.Magic => MyCharaFilterBit.Magic,
            Faction.MagicAndScience => MyCharaFilterBit.Science | MyCharaFilterBit.Magic,
            Faction.Other => MyCharaFilterBit.Other,
            _ => default,
        };
        // One shared bit is enough. With only Science wanted (1), MagicAndScience has 3, and 3 & 1
        // is 1, so it is shown; Other has 4, and 4 & 1 is 0, so it is not.
        return (own & wanted) != 0;
    }

    /// <summary>Equally close characters follow their numbers in both directions.</summary>
    private int CompareCharas(CharaData a, CharaData b)
    {
        // Popularity has no case of its own and falls to the character's number.
        int order = sortChara switch
        {
            MyCharaSortType.Syllabary => FoldedText.Compare(a.charaName, b.charaName),
            MyCharaSortType.CpRank => a.cpRank.CompareTo(b.cpRank),
            _ => a.charid.CompareTo(b.charid),
        };
        // Returned before the direction is applied. With ranks 5, 5 and 9 for characters 2, 1 and
        // 3, Up gives 1, 2, 3 and Down gives 3, 1, 2.
        if (order == 0)
            return a.charid.CompareTo(b.charid);
        return sortDir == CardSortDir.Up ? order : -order;
    }

    private void AddCard(int charaid, int cardid)
    {
        if (CardContainerEx.Find(cardid) is not { } row || row.charaid != charaid)
            return;
        costumeList.Add(new CostumeData
        {
            cardid = cardid,
            isNew = !HasSeen("card", cardid),
            isEffect = CardManager.instance.GetIllustInfo(cardid).isEffect,
        });
    }

    private void AddCostumes(int charaid, bool isOfTwo)
    {
        foreach (var costume in PlayerData.Store?.user_costume ?? [])
        {
            // A costume that FindCostume doesn't know yields null, which equals no charaid, so it
            // is skipped like somebody else's.
            if ((costume.flag & OfflineManager.OwnedCostume) == 0 || FindCostume(costume.costumeid)?.charaid != charaid)
                continue;
            bool isCombi = FindPair(costume.costumeid) is not null;
            if (isCombi == isOfTwo)
                costumeList.Add(
                    new CostumeData
                    {
                        costumeid = costume.costumeid, isAnime = true, isCombi = isCombi,
                        isNew = !HasSeen("costume", costume.costumeid)
                    });
        }
    }

    public struct CharaData
    {
        /// <summary>Takes whoever is there away.</summary>
        public const int Nobody = -1;

        public int charid;
        public int cpRank;

        /// <summary>How the name is read, by which it is sorted.</summary>
        public string charaName;

        public bool isNew;
    }

    /// <summary>How somebody can be shown: as a card, or in a costume.</summary>
    public struct CostumeData
    {
        /// <summary>0 for a costume.</summary>
        public int cardid;

        /// <summary>0 for a card.</summary>
        public int costumeid;

        public bool isAnime;

        /// <summary>Two wear it together.</summary>
        public bool isCombi;

        public bool isNew;

        /// <summary>The card's picture can shine.</summary>
        public bool isEffect;

        /// <summary>
        /// Leaves isNew as it was. As this is a struct, it has to be called on the variable that is
        /// to change, not on a copy out of a list.
        /// </summary>
        public void SetInfo(UserManager.FavoriteInfo info)
        {
            (cardid, costumeid) = (info.cardid, info.costume_id);
            (isAnime, isEffect, isCombi) = (info.is_anime != 0, info.is_effect != 0, false);
        }
    }
}
