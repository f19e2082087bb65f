using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// One scene of the evening on which the audience's favourites are told. A script lays it over its stage and goes on when it has played.
/// What there is no record of is not seen, and the scene plays all the same.
/// </summary>
public abstract class CharacterAwardStaging : Component
{
    /// <summary>The script waits for it.</summary>
    public abstract bool IsPlaying { get; }

    /// <summary>Back to the start, before it is filled.</summary>
    public virtual void Init()
    {
    }

    /// <summary>Loads its effects before they are needed.</summary>
    public virtual void LoadAhead()
    {
    }

    private protected static EventVoteCategoryCeremonyInfo? FindCategory(int category) =>
        CeremonyRecords.Vote?.group_info is { } all && (uint)category < (uint)all.Length ? all[category] : null;

    /// <summary>Whoever reached a place, counted from 0; null for nobody.</summary>
    private protected static EventVoteCategoryRankingInfo? FindPlace(EventVoteCategoryCeremonyInfo? category, int index) =>
        category?.rank_infos is { } all && (uint)index < (uint)all.Length ? all[index] : null;

    private protected static void LoadBanner(SplitAlphaImage? image, int event_topid)
    {
        if (image != null)
            LoadSupportUtility.LoadSprite(
                SkitScripter.currentLoader, image, new AssetPath(LoadSupportUtility.GetEventTopBanner(event_topid)));
    }

    /// <summary>What a template has for one category; nothing where it has none.</summary>
    private protected static T? At<T>(T[] values, int index) => (uint)index < (uint)values.Length ? values[index] : default;

    private protected static void Dress(ImageEx? image, Sprite?[] looks, int category)
    {
        if (image != null && At(looks, category).Alive is { } look)
            image.spriteData = new ImageEx.SpriteData(look, null);
    }

    private protected static long CountVotes(EventVoteCategoryRankingInfo place) => place.score_point is [var votes, ..] ? votes : 0;
}
