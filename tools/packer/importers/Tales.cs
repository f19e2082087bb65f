/*
 * Checks the rows of the story table against scripts on disk and rows in other tables, and names
 * the assets those stories use. FindFaults goes both ways: from a row to its script flag, book and
 * summary, and from a script file back to its row. FindAssets joins the script and dialogue paths
 * of ScriptsOf with the pictures of PicturesOf. Both report a line of the story table found by
 * LineOf, and look up other tables through Find, so the list of tables must be complete before
 * they are called.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using proto;
using Quarn;

namespace Paperlight.Packer;

/// <summary>
/// What belongs to a story beside its row: scripts, dialogues, pictures and rows in other tables. Without one the story is nowhere, or
/// silent.
/// </summary>
internal sealed class Tales(string file, StoryContainer stories, IReadOnlyList<DataAsset> tables)
{
    private const string Scripts = "story_script";
    private const string Dialogues = "story_text";

    /// <summary>What the pages of the memories list. Any other script is asked for by its number.</summary>
    private static readonly StoryType[] listed = [StoryType.Main, StoryType.Side, StoryType.Chara, StoryType.Spot, StoryType.Original];

    /// <summary>
    /// Read once when the object is made, since LineOf searches these lines for each fault and
    /// asset.
    /// </summary>
    private readonly string[] lines = File.ReadAllLines(file);

    internal IEnumerable<(string Name, string File, int Line)> FindAssets() =>
        from story in stories.items
        from path in ScriptsOf(story).Concat(PicturesOf(story))
        select (path, file, LineOf(story.key));

    internal void FindFaults(SourceErrors errors)
    {
        foreach (var story in stories.items)
        {
            if (!StoryContainerItemEx.HasStory(story))
                errors.Add(file, LineOf(story.key), $"{story.key} has no script: hasScriptIntro is not \"true\"");
            foreach (string table in FindForgotten(story.key))
                errors.Add(file, LineOf(story.key), $"{story.key} has no row in {table}");
        }

        // The scripts lie in a folder beside the one that holds the table. If it does not exist,
        // this direction of the check finds nothing.
        string folder = Path.Combine(Path.GetDirectoryName(file)!, "..", Scripts);
        string[] scripts = Directory.Exists(folder) ? Directory.GetFiles(folder) : [];
        foreach (string script in scripts)
        {
            // Cuts off the prefix and its underscore, then takes what stands before the next
            // underscore or dot: story_script_000012345_02.txt gives 000012345, which is parsed as
            // 12345.
            string number = Path.GetFileName(script)[(Scripts.Length + 1)..].Split('_', '.')[0];
            // Names without a number and categories outside the list are passed over. A story with
            // several scene files is reported once for each of them.
            if (int.TryParse(number, out int id) && listed.Contains((StoryType)StoryId.CategoryId(id)) && stories.Get(id) is null)
                errors.Add(Path.GetFullPath(script), 1, $"no list has this story: {id} has no row in story.csv");
        }
    }

    /// <summary>
    /// Counts from 1, and gives 0 if no line starts with the number and a comma.
    /// </summary>
    private int LineOf(int story) => Array.FindIndex(lines, line => line.StartsWith($"{story},", StringComparison.Ordinal)) + 1;

    /// <summary>The tables that lack it: of books, of sentences that tell what happens, and of what happens at places of the map.</summary>
    private IEnumerable<string> FindForgotten(int id)
    {
        if (BookOf(id) is null)
            yield return $"storybook.csv, where its book is {StoryId.BookId(id)}";
        // An arm matches when the row is missing, so a story whose row exists falls through to
        // null, as do categories that need no summary. Spot events are searched by their storyid,
        // because their own key is not the number of the story.
        string? other = (StoryType)StoryId.CategoryId(id) switch
        {
            StoryType.Main or StoryType.Original when Find<StorySummaryContainer>(table => table.Get(id)) is null => "storysummary.csv",
            StoryType.Side when Find<SideSummaryContainer>(table => table.Get(id)) is null => "sidesummary.csv",
            StoryType.Event when Find<EventSummaryContainer>(table => table.Get(id)) is null => "eventsummary.csv",
            StoryType.Chara when Find<CharaSummaryContainer>(table => table.Get(id)) is null => "charasummary.csv",
            StoryType.Spot when Find<SpotEventContainer>(table => Array.Find(table.items, row => row.storyid == id)) is null =>
                "spotevent.csv",
            _ => null,
        };
        if (other is not null)
            yield return other;
    }

    private StoryBookContainer.Item? BookOf(int id) =>
        (StoryBookContainer.Item?)Find<StoryBookContainer>(table => table.Get(StoryId.BookId(id)));

    /// <summary>
    /// Looks in the first table of this type. If there is none the result is null, the same as for
    /// a missing row.
    /// </summary>
    private object? Find<T>(Func<T, object?> find) where T : DataAsset => tables.OfType<T>().Select(find).FirstOrDefault();

    private static IEnumerable<string> ScriptsOf(StoryContainer.Item story)
    {
        // The order matters: the position in this array plus one is the scene number in the file
        // name.
        bool[] isTold = [story.hasScriptIntro, story.hasScriptWave1, story.hasScriptWave2, story.hasScriptWave3, story.hasScriptOutro];
        bool isOne = (StoryType)StoryId.CategoryId(story.key) is StoryType.Spot or StoryType.Other;
        // Story 12345 with an intro and a second wave gives scenes 01 and 03, each as script and
        // dialogue, such as xor/one/story_script/story_script_000012345_03. Spot and Other look at
        // the intro flag alone and have no scene number at the end.
        return from scene in Enumerable.Range(1, isOne ? 1 : isTold.Length)
               where isTold[scene - 1]
               from kind in (string[])[Scripts, Dialogues]
               select $"xor/one/{kind}/{kind}_{story.key:D9}{(isOne ? "" : $"_{scene:D2}")}";
    }

    /// <summary>Its own in the list, and the cover of its book.</summary>
    private IEnumerable<string> PicturesOf(StoryContainer.Item story)
    {
        // A row without an image of its own uses the story number instead.
        int image = story.imageid > 0 ? story.imageid : story.key;
        AssetPath? picture = (StoryType)StoryId.CategoryId(story.key) switch
        {
            StoryType.Main or StoryType.Side or StoryType.Chara => LoadSupportUtility.GetStoryChapterIconAssetPath(image),
            StoryType.Event when story.imageid > 0 => LoadSupportUtility.GetEventListTmbAssetPath(image),
            StoryType.Original => LoadSupportUtility.GetOriginalStoryChapterIconAssetPath(image),
            StoryType.Other => LoadSupportUtility.GetStoryCoverIconAssetPath(image),
            _ => null,
        };
        // No picture in the list means no cover is asked for either.
        if (picture is not { } own)
            return [];
        // The covers of events have numbers of their own.
        if (StoryId.IsEvent(story.key) || BookOf(story.key) is not { } book)
            return [own.ToString()];
        return [own.ToString(), LoadSupportUtility.GetStoryCoverIconAssetPath(book.imageid > 0 ? book.imageid : book.key).ToString()];
    }
}
