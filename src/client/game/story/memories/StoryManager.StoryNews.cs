/*
 * Sorts an opened story into no news, a mark in the list or a place in the queue, and leaves
 * acting on that to the caller. Judge takes the story id apart and picks a rule by category.
 * Character and event stories have methods of their own, which also look at what the manager has
 * added or at the player's cached events.
 */
using System;
using proto;

namespace Paperlight;

public partial class StoryManager
{
    /// <summary>Judges whether the player hears of a story that has opened.</summary>
    private static class StoryNews
    {
        /// <summary>Stories below this number begin a chapter, and are announced with it.</summary>
        private const int FirstAnnounced = 2;
        /// <summary>
        /// Splits the hard event battles: 82 and above give Mark, lower hard numbers give Queue.
        /// </summary>
        private const int FirstMarkedHard = 82;

        internal enum Verdict
        {
            None,

            /// <summary>The next list of stories shows it.</summary>
            Mark,

            /// <summary>It waits in <see cref="addedStory"/>.</summary>
            Queue,
        }

        internal static Verdict Judge(StoryManager stories, UserStoryInfo story, bool isUnlock)
        {
            int id = story.storyid;
            int number = StoryId.SmallId(id);
            var inList = stories.isShowSideStory ? Verdict.Mark : Verdict.Queue;
            // The order of the character arms matters: number 1 gives None even while side stories
            // are shown, and only what passes both guards reaches JudgeCharacterStory. A category
            // without an arm is queued.
            return (StoryType)StoryId.CategoryId(id) switch
            {
                StoryType.None or StoryType.Spot or StoryType.Dungeon or StoryType.Reproduce or StoryType.Limit => Verdict.None,
                StoryType.Main or StoryType.Original => isUnlock && StoryId.MiddleId(id) <= LastChapter ? Verdict.Mark : Verdict.None,
                StoryType.Side => number < FirstAnnounced ? Verdict.None : inList,
                StoryType.Grow => number < FirstAnnounced ? Verdict.None : Verdict.Queue,
                StoryType.Chara when number < FirstAnnounced => Verdict.None,
                StoryType.Chara when stories.isShowSideStory => Verdict.Mark,
                StoryType.Chara => JudgeCharacterStory(stories, id),
                StoryType.Event => JudgeEventStory(id, isUnlock, inList),
                StoryType.Other => IsOfQuizOrWithoutBook(id) ? Verdict.None : Verdict.Queue,
                _ => Verdict.Queue,
            };
        }

        /// <summary>Such a story is announced once, however often it opens.</summary>
        private static Verdict JudgeCharacterStory(StoryManager stories, int id) =>
            Has(stories.addedStory, id) ? Verdict.None : Has(stories.addedCharaStory, id) ? Verdict.Mark : Verdict.Queue;

        private static Verdict JudgeEventStory(int id, bool isUnlock, Verdict inList)
        {
            int number = StoryId.SmallId(id);
            switch (StoryId.MiddleId(id))
            {
                case EVENT_STORY_MIDDLE_NUM:
                    // Number 1 gives None; an unlocked number 2 gives Mark while side stories are
                    // shown, otherwise Queue.
                    return isUnlock && number >= FirstAnnounced ? inList : Verdict.None;
                // Stands before the other battle cases because they no longer test isUnlock.
                case EVENT_BATTLE_MIDDLE_NUM when !isUnlock:
                    return Verdict.None;
                // Has to precede the plain battle case, which would otherwise take hard numbers
                // and never queue them.
                case EVENT_BATTLE_MIDDLE_NUM when StoryUtility.IsHard4SS(number):
                    return number >= FirstMarkedHard ? Verdict.Mark : Verdict.Queue;
                case EVENT_BATTLE_MIDDLE_NUM:
                    return number >= FirstAnnounced ? Verdict.Mark : Verdict.None;
                case EVENT_BOSS_MIDDLE_NUM:
                    // Bosses ignore isUnlock; the event's top id, derived from the large number,
                    // decides.
                    return IsDaily(StoryId.EventTopId(StoryId.LargeId(id))) ? Verdict.None : Verdict.Queue;
                default:
                    return Verdict.Queue;
            }
        }

        /// <summary>
        /// The first cached top with this id decides, and one daily story in it is enough. Without
        /// a store or a matching top the answer is false, so the boss is queued.
        /// </summary>
        private static bool IsDaily(int eventTop)
        {
            foreach (var top in PlayerData.Store?.event_top_cache ?? [])
            {
                if (top.event_topid == eventTop)
                    return Array.Exists(top.stories ?? [], static story => story.event_info.event_type == PyxEventType.StoryDaily);
            }

            return false;
        }

        /// <summary>
        /// Needs both the book container and the quiz manager; while either is missing the answer
        /// is false and the story is queued.
        /// </summary>
        private static bool IsOfQuizOrWithoutBook(int id) => StoryBookContainer.instance != null && QuizManager.isValid
            && (StoryBookContainer.instance.Get(StoryId.BookId(id)) is null || QuizManager.instance.IsQuizEventTopId(StoryId.LargeId(id)));
    }
}
