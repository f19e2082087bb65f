/*
 * Lists the tutorial's story first and then those of the story table, as far as a script bundle
 * exists for them. OnInitialize collects them in tales, which each row object is given when it is
 * created. A "Read" event carries the story id to TaleReplay; other events go to the base class.
 */
using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The tales that can be read again.</summary>
public class MemoriesTop : Page
{
    public DynamicList? lst_Tales;

    private readonly List<TaleItem.Tale> tales = new();

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        var prologue = OutGameSettings.instance.tutorial;
        AddTale(prologue.StoryId, prologue.BookTitle, prologue.BookSub);
        foreach (var story in StoryContainer.instance != null ? StoryContainer.instance.items : [])
            AddTale(story.key, story.title, story.sub);
        if (lst_Tales != null)
        {
            lst_Tales.OnCreateItemCallback = (item, _, _, _) => ((TaleItem)item).Init(tales);
            lst_Tales.Initialize(tales.Count);
        }

        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "Read")
            return base.OnEvent(ev);
        TaleReplay.Play(ev.id);
        return true;
    }

    /// <summary>Some are announced before they are written.</summary>
    private void AddTale(int id, string title, string note)
    {
        // The id is padded to nine digits: 12345 gives story_script_000012345. Either that bundle
        // or the one ending in _01 is enough for the tale to be listed.
        string script = $"xor/one/story_script/story_script_{id:D9}";
        if (!AssetLoadManager.isValid)
            return;
        if (AssetLoadManager.instance.CheckBundleExist(script) || AssetLoadManager.instance.CheckBundleExist($"{script}_01"))
            tales.Add(new TaleItem.Tale(id, title, note));
    }
}
