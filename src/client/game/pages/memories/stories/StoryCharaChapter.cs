/*
 * Fills the story panel for a single character: the group number is itself the character's id, and
 * an icon stands in where the base class finds no figure for them. Separately, it hands
 * StoryManager the stories that the character's rank has opened.
 */
using System;
using proto;

namespace Paperlight;

/// <summary>The character whose stories are listed.</summary>
public class StoryCharaChapter : StoryChapterPanel
{
    private const int FirstRankWithBenefit = 2;

    /// <summary>The stories that the character's rank has opened are known from now on.</summary>
    public void SetAddedChapterData(int chara_id)
    {
        int rank = UserCharaInfoEx.GetCharaInfo(chara_id)?.chara_rank ?? 0;
        // The rank itself is left out: at rank 5 the rows 2, 3 and 4 are read. At rank 2 or below,
        // or for a character without info, none is.
        for (int r = FirstRankWithBenefit; r < rank; r++)
        {
            if (CharaRankBenefitContainer.instance.Get(r) is not { } row)
                continue;
            Add(row.charaRankOpenRewardType1, row.charaRankOpenRewardIndexName1);
            Add(row.charaRankOpenRewardType2, row.charaRankOpenRewardIndexName2);
            Add(row.charaRankOpenRewardType3, row.charaRankOpenRewardIndexName3);
            Add(row.charaRankOpenRewardType4, row.charaRankOpenRewardIndexName4);
            Add(row.charaRankOpenRewardType5, row.charaRankOpenRewardIndexName5);
        }

        void Add(CharaRankBenefitType type, string name)
        {
            if (type != CharaRankBenefitType.Story)
                return;
            // The name alone doesn't settle it; the story must also lie in this character's group.
            var story = Array.Find(StoryContainer.instance.Rows(), row => row.indexName == name && StoryId.LargeId(row.key) == chara_id);
            if (story is { key: > 0 })
                StoryManager.instance.OnAddCharacterStoryInfo(new UserStoryInfo { storyid = story.key, state = StoryState.Open });
        }
    }

    protected override int FindCharacter(int llll) => llll;

    protected override void ShowIcon(int image) =>
        LoadSupportUtility.LoadSprite(Loader, img_StoryIcon, LoadSupportUtility.GetCharacterIconAssetPath(image), true);
}
