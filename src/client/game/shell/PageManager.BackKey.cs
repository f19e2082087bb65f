/*
 * Takes the back key through the open pages until one of them uses it or stops it. GetBackKeyRule
 * turns a page's name into a rule, and UseBackKey carries that rule out on the page. The header is
 * asked before its rule, since its button does OnBack, which looks at the history of the main
 * context instead of at a single page.
 */
using Quarn;

namespace Paperlight;

/// <summary>What the back key does, page by page.</summary>
public partial class PageManager
{
    private const string Back = "[BACK]";
    private const string HeaderBackSound = "se_0100100000030";

    private enum BackKeyRule
    {
        /// <summary>The page goes back.</summary>
        Back,

        /// <summary>The page below decides.</summary>
        Pass,

        /// <summary>Nothing happens.</summary>
        Stay,

        /// <summary>The page hears of the key and decides itself.</summary>
        Tell,
    }

    /// <summary>What the header's back button does, too.</summary>
    public void OnBack()
    {
        if (mainContext is not { } context)
            return;
        string? firstPage = context.currentSceneData?.pages is [var first, ..] ? first.name : null;
        // With one entry in the history there is nothing to return to, so the way leads home;
        // scenes that begin with one of these three pages get the event even then.
        if (firstPage is "StoryTop" or "DungeonBase" or "RaidTop" || context.history.count > 1)
            context.SendEvent(Back);
        else
            context.Change("HomeTop");
    }

    /// <summary>The key belongs to the page in front that cares for it.</summary>
    protected override void OnBackKey()
    {
        if (beforeChangeBlockerCount > 0 || isSystemBlocking)
            return;
        bool isBlocked = isBusyTotal || isAutoBlocking || isBlockingActive;
        bool isTutorial = TutorialManager.isValid && TutorialManager.instance.isUnderWay;
        bool passesHidden = OutGameSettings.instance is { safetySettings.isContinueBackKeyDisablePage: true };
        using var loan = GetPages(out var pages);
        foreach (var page in pages)
        {
            // Ends the search instead of skipping the page: while one in front is changing,
            // playing events or not quiet, none behind it may get the key.
            if (page == null || page.hierarchyData is not { context: { isAutoEventPlaying: false, isChanging: false } context } data
                || !page.isQuiet)
                return;
            if (!page.IsActiveAndEnabled)
            {
                if (passesHidden)
                    continue;
                return;
            }

            if (isBlocked && !IsAlwaysHeard(context))
                return;
            // Stands before the rule, which would pass over the header. In the tutorial, or
            // without a valid button, the header falls through to Pass and the next page has its
            // turn.
            if (!isTutorial && page is Header header && header.IsValidBackButton())
            {
                OnBack();
                if (SoundManagerEx.isValid)
                    SoundManagerEx.instance.PlaySE(HeaderBackSound);
                return;
            }

            var rule = GetBackKeyRule(data.name);
            if (rule == BackKeyRule.Pass)
                continue;
            UseBackKey(page, context, rule, isTutorial);
            return;
        }
    }

    /// <summary>
    /// OnMainKey reads this too: a page set to Pass is also skipped by Enter and Space. Names not
    /// listed go back.
    /// </summary>
    private static BackKeyRule GetBackKeyRule(string page) => page switch
    {
        "Header" or "GlobalMenu" => BackKeyRule.Pass,
        "RaidResult" or "GachaTop" or "TipsImage" or "UserCreate" => BackKeyRule.Stay,
        "HomeTop" or "TitleTop" or "SkitTop" or "InGamePlacement" or "LoginBonusItemSelection" or "GachaMovie" or "InGameBattleResult"
            or "LoginBonus" or "InGameDefeatTipsScreen" or "GachaStampPopup" or "FreeQuestMatchingProgress" or "StoryDetail"
            or "RunGameMain" or "MotionViewer" => BackKeyRule.Tell,
        _ => BackKeyRule.Back,
    };

    private void UseBackKey(PageBase page, PageContextBase context, BackKeyRule rule, bool isTutorial)
    {
        // The tutorial locks only the main context; pages in the others still react.
        if (rule == BackKeyRule.Stay || (isTutorial && context == mainContext))
            return;
        if (rule == BackKeyRule.Tell)
        {
            page.SendEvent("BACK_KEY", 0);
            return;
        }

        // The last page of the main context has to stay. Pages with Tell were served above, so a
        // waiting choice does not keep the key from them.
        if ((context == mainContext && context.hierarchy.count == 1) || IsChoice())
            return;
        page.SendEvent(Back, 0);
        if (SoundManagerEx.isValid && SoundSettings.isValid)
            SoundManagerEx.instance.PlaySE(SoundSettings.instance.SE.buttonTap);
    }

    /// <summary>The story that plays waits for the player's choice.</summary>
    private bool IsChoice() => skitContext?.FindPage("SkitTop") is SkitTop story && story.IsChoice();
}
