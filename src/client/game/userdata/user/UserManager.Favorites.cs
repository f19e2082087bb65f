/*
 * Reads the home characters out of the player's status and joins them with a setting kept on this
 * device. Slot turns an index into the matching numbered fields of the status, and the getters
 * pick from its result. An index outside 0 to 5, or a missing status, gives zeros instead of an
 * error. The wish for the effect lives in Preferences under one key for each index, and
 * GetFavoriteInfo puts both sources together.
 */
using Engine;

namespace Paperlight;

/// <summary>The six characters that the player keeps at home, by index 0 to 5.</summary>
public partial class UserManager
{
    /// <summary>With the index in place of {0}.</summary>
    public const string FAVORITE_IS_EFFECT_KEY_FORMAT = "FAVORITE_IS_EFFECT_{0}";

    /// <summary>
    /// Must agree with the arms of Slot, which give zeros for any further index.
    /// </summary>
    private const int FavoriteSlots = 6;

    public int GetFavoriteCharaId(int index) => Slot(index).charaid;

    public int GetFavoriteCardId(int index) => Slot(index).cardid;

    public int GetFavoriteCostumeId(int index) => Slot(index).costume_id;

    public sbyte GetFavoriteCostumeIsAnime(int index) => Slot(index).is_anime;

    /// <summary>1 when the player wants the card's effect and the card has reached its limit.</summary>
    public sbyte GetFavoriteIsEffect(int index) =>
        (sbyte)(GetFavoriteIsEffectFlag(index) && CardManager.isValid && CardManager.instance.IsLimitBreakMax(GetFavoriteCardId(index))
            ? 1 : 0);

    /// <summary>
    /// On until the player turns it off, since a missing key reads as 1.
    /// </summary>
    public bool GetFavoriteIsEffectFlag(int index) => Preferences.GetInt(EffectKey(index), 1) != 0;

    /// <summary>
    /// Keeps the wish without looking at the card. The limit is checked on reading, so a stored
    /// wish takes effect once the card gets there.
    /// </summary>
    public void SaveFavoriteIsEffectFlag(int index, bool is_effect) => Preferences.Set(EffectKey(index), is_effect ? 1 : 0);

    /// <summary>
    /// Slot leaves is_effect at 0, so it has to be filled in here.
    /// </summary>
    public FavoriteInfo GetFavoriteInfo(int index) => Slot(index) with { is_effect = GetFavoriteIsEffect(index) };

    public int GetFavoriteCount()
    {
        var count = 0;
        // Empty places may lie between filled ones: ids 5, 0, 7, 0, 0, 0 count as 2.
        for (var index = 0; index < FavoriteSlots; index++)
            count += GetFavoriteCharaId(index) > 0 ? 1 : 0;
        return count;
    }

    /// <summary>
    /// The key belongs to the place, so another card put there takes over the setting.
    /// </summary>
    private static string EffectKey(int index) => FAVORITE_IS_EFFECT_KEY_FORMAT.Replace("{0}", index.ToString());

    /// <summary>Everything but the effect, which this device decides.</summary>
    private FavoriteInfo Slot(int index) => (status, index) switch
    {
        ({ } s, 0) => new(s.favorite_charaid1, s.favorite_cardid1, s.favorite_costumeid1, s.favorite_costume_anime_on1),
        ({ } s, 1) => new(s.favorite_charaid2, s.favorite_cardid2, s.favorite_costumeid2, s.favorite_costume_anime_on2),
        ({ } s, 2) => new(s.favorite_charaid3, s.favorite_cardid3, s.favorite_costumeid3, s.favorite_costume_anime_on3),
        ({ } s, 3) => new(s.favorite_charaid4, s.favorite_cardid4, s.favorite_costumeid4, s.favorite_costume_anime_on4),
        ({ } s, 4) => new(s.favorite_charaid5, s.favorite_cardid5, s.favorite_costumeid5, s.favorite_costume_anime_on5),
        ({ } s, 5) => new(s.favorite_charaid6, s.favorite_cardid6, s.favorite_costumeid6, s.favorite_costume_anime_on6),
        _ => default,
    };

    public record struct FavoriteInfo(int charaid, int cardid, int costume_id, sbyte is_anime, sbyte is_effect = 0)
    {
        /// <summary>The short name that the card gives the character, or else the character's own.</summary>
        public readonly string name
        {
            get
            {
                if (CharaContainer.instance == null)
                    return "";
                // A card that is not a battle card is looked up as an assist card.
                var type = CardId.IsBattle(cardid) ? CharaAliasType.BattleCard : CharaAliasType.AssistCard;
                return CharaAliasContainer.instance.Get(charaid, type, cardid)?.shortName()
                    ?? CharaContainer.instance.Get(charaid)?.shortName() ?? "";
            }
        }
    }
}
