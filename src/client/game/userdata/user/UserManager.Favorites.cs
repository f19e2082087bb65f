using proto;

namespace Paperlight;

/// <summary>The six characters that the player keeps at home, by index 0 to 5.</summary>
public partial class UserManager
{
    private const int FavoriteSlots = 6;

    public int GetFavoriteCharaId(int index) => Slot(index).charaid;

    public int GetFavoriteCardId(int index) => Slot(index).cardid;

    public int GetFavoriteCostumeId(int index) => Slot(index).costume_id;

    public sbyte GetFavoriteCostumeIsAnime(int index) => Slot(index).is_anime;

    public int GetFavoriteCount()
    {
        var count = 0;
        for (var index = 0; index < FavoriteSlots; index++)
            count += GetFavoriteCharaId(index) > 0 ? 1 : 0;
        return count;
    }

    /// <summary>Everything but the effect, which the device decides.</summary>
    private FavoriteInfo Slot(int index) => (status, index) switch
    {
        (null, _) => default,
        ({ } s, 0) => new(s.favorite_charaid1, s.favorite_cardid1, s.favorite_costumeid1, s.favorite_costume_anime_on1),
        ({ } s, 1) => new(s.favorite_charaid2, s.favorite_cardid2, s.favorite_costumeid2, s.favorite_costume_anime_on2),
        ({ } s, 2) => new(s.favorite_charaid3, s.favorite_cardid3, s.favorite_costumeid3, s.favorite_costume_anime_on3),
        ({ } s, 3) => new(s.favorite_charaid4, s.favorite_cardid4, s.favorite_costumeid4, s.favorite_costume_anime_on4),
        ({ } s, 4) => new(s.favorite_charaid5, s.favorite_cardid5, s.favorite_costumeid5, s.favorite_costume_anime_on5),
        ({ } s, 5) => new(s.favorite_charaid6, s.favorite_cardid6, s.favorite_costumeid6, s.favorite_costume_anime_on6),
        _ => default,
    };

    public partial record struct FavoriteInfo(int charaid, int cardid, int costume_id, sbyte is_anime, sbyte is_effect = 0);
}
