/*
 * Lists a new player's cards with their pictures and numbers, either all battle cards or a deck of
 * pairs with its sum. ShowList and ShowDeck both start with Begin, which empties the rows and
 * builds the inventory afresh, and then add rows copied from a template. One AddRow writes the
 * name and numbers and hides the pictures; the other calls it and brings back what a card needs.
 * Look is called last, to wait for the pictures and read the screen.
 */
using System;
using System.Globalization;
using System.Linq;
using Engine;
using proto;
using Quarn;
using InventoryType = Paperlight.CardInventoryManager.InventoryType;

namespace Paperlight.Tests.Gallery;

/// <summary>A page with the cards of a new player and their numbers.</summary>
internal sealed class CardPage : IDisposable
{
    /// <summary>
    /// Indexed by the number of the base element, so the order here must follow that enum.
    /// </summary>
    private static readonly Color[] colors =
    [
        default, Color.FromBytes(232, 96, 76), Color.FromBytes(68, 103, 168), Color.FromBytes(42, 157, 143),
        Color.FromBytes(233, 180, 76), Color.FromBytes(106, 76, 147),
    ];

    private readonly Gallery gallery = new("cards");
    private readonly Transform rows;

    public CardPage()
    {
        rows = gallery.Root.Find("List/Rows")!;
        gallery.AddTables();
        Inventory = gallery.AddNewPlayer();
        // Only takes effect when the inventory is created, which Begin does for every list.
        Inventory.sortBattle = CardSort.Power;
    }

    public CardInventoryManager Inventory { get; }

    public void Dispose() => gallery.Dispose();

    /// <summary>All battle cards as the player wants to see them.</summary>
    public void ShowList(string title)
    {
        Begin(title);
        foreach (var place in Inventory.battleInventoryDataList)
            AddRow(place.card!, place.card!.status);
    }

    /// <summary>Six pairs with what they are worth, and their sum.</summary>
    public void ShowDeck(string title, int[] fighters, int[] partners)
    {
        Begin(title);
        // Pairs have only power and hit points to show. The headings stay hidden for as long as
        // this page lives.
        foreach (string column in new[] { "Str", "Inte", "Vit", "Mind", "Dex" })
            gallery.Root.Find($"List/Head/{column}")!.SceneObject.SetActive(false);
        var deck = new UserDeckInfo();
        // Both arrays hold card ids and are read side by side, so partners needs at least as many
        // as fighters. The new player must own each card, since a lookup that finds none fails
        // below.
        for (int i = 0; i < fighters.Length; i++)
        {
            var (card, partner) = (Inventory.GetBattleCardData(fighters[i])!, Inventory.GetAssistCardData(partners[i])!);
            // Both cards must be in the deck before the pair is worked out, as the numbers are
            // read from the deck and not from the cards.
            UserDeckInfoEx.SetBattleCardUniqID(deck, i, card.info!.battle_card_uniqid);
            UserDeckInfoEx.SetAssistCardUniqID(deck, i, partner.info!.assist_card_uniqid);
            AddRow(card, new CardData.Status { power = UserDeckInfoEx.GetTotalPair(deck, i), hp = UserDeckInfoEx.GetHp(deck, i) }, partner);
        }

        // The total comes from the whole deck rather than from adding up the rows, and the row has
        // no picture or rarity.
        AddRow("Together", new CardData.Status { power = UserDeckInfoEx.GetTotal(deck), hp = UserDeckInfoEx.GetHps(deck).Sum() });
    }

    public Picture Look()
    {
        gallery.WaitForPictures();
        return gallery.Host.ReadScreen();
    }

    private void Begin(string title)
    {
        gallery.Get<TextEx>("List/Title").Content = title;
        // From the last to the first, because each DestroyNow shortens the list at once.
        for (int i = rows.ChildCount - 1; i >= 0; i--)
            EngineObject.DestroyNow(rows.GetChild(i).SceneObject);
        // Built anew each time, so that a change of sorting made through Inventory shows in the
        // next list.
        Inventory.ClearInventory();
        Inventory.CreateInventory();
    }

    private void AddRow(CardData card, CardData.Status numbers, AssistCardData? partner = null)
    {
        var row = AddRow(partner is null ? CardUtility.GetCardFullName(card.row, true) : $"{card.row.name()} and {partner.row.name()}",
            numbers);
        ShowPicture(row, "Picture", card);
        ShowPicture(row, "Second", partner);
        var rarity = row.Find("Rarity")!.SceneObject;
        // The row was made with this part hidden, so it has to be switched on again.
        rarity.SetActive(true);
        rarity.Get<ImageEx>()!.Color = colors[(int)EnumGenEx.ToBaseElement(card.row.element)];
        row.Find("Rarity/Label")!.SceneObject.Get<TextEx>()!.Content = card.row.rarity.ToString().ToUpperInvariant();
    }

    private Transform AddRow(string name, CardData.Status numbers)
    {
        var row = EngineObject.Instantiate(gallery.Root.Find("List/Row")!.SceneObject, rows).Transform;
        row.SceneObject.SetActive(true);
        Write("Name", name);
        foreach (var (column, number) in new (string, long)[]
        {
            ("HP", numbers.hp), ("Str", numbers.str), ("Inte", numbers.inte), ("Vit", numbers.vit), ("Mind", numbers.mind),
            ("Dex", numbers.dex), ("Power", numbers.power),
        })
            Write(column, number == 0 ? "" : number.ToString("N0", CultureInfo.InvariantCulture));
        foreach (string part in new[] { "Picture", "Second", "Rarity" })
            row.Find(part)!.SceneObject.SetActive(false);
        return row;

        void Write(string column, string text) => row.Find(column)!.SceneObject.Get<TextEx>()!.Content = text;
    }

    private void ShowPicture(Transform row, string part, CardData? card)
    {
        // Without a partner the second picture simply stays hidden.
        if (card is null)
            return;
        var image = row.Find(part)!.SceneObject.Get<ImageEx>()!;
        // The number is padded to nine digits, so an imageid of 1234 gives card_icon_000001234.
        image.Sprite = gallery.Load<Sprite>($"xor/one/card_icon/card_icon_{card.row.imageid:D9}");
        image.SceneObject.SetActive(true);
    }
}
