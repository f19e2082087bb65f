/*
 * Shows one character out of MemoriesLyrinBookSelect.dataList, which the album page fills, so
 * turning pages follows that page's sorting and filter. OnPretreat takes the index from ev.id,
 * Turn moves it, and both redraw through UpdateDisplay. The portrait may still be loading then, in
 * which case WaitLoadActor shows it later.
 */
using System;
using System.Collections;
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A character's page of the album: a portrait, a voice and some words about them.</summary>
public class MemoriesLyrinBookDetail : Page
{
    private const int UsualFace = 10;

    public TextEx txt_CharacterNameText = null!;
    public TextEx txt_CharacterVoiceText = null!;
    public TextProhibition txt_CharacterDetailText = null!;
    public TemplateLinker lnk_Actor = null!;

    /// <summary>The place in the album.</summary>
    private int index;
    private Actor? actor;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        index = ev.id;
        UpdateDisplay();
        return base.OnPretreat(ev);
    }

    /// <summary>Its lines break where they should only now that the text has its size.</summary>
    protected override IEnumerator? OnBeforeFadeIn(PageEvent ev)
    {
        txt_CharacterDetailText.text = txt_CharacterDetailText.text;
        return base.OnBeforeFadeIn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Next":
                Turn(1);
                return true;
            case "Prev":
                Turn(-1);
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    /// <summary>After the last comes the first.</summary>
    private void Turn(int pages)
    {
        int count = MemoriesLyrinBookSelect.dataList.Count;
        if (count == 0)
            return;
        // Adding count keeps the remainder from going below 0: of 5 characters, -1 from index 0
        // gives 4, and +1 from index 4 gives 0.
        index = (index + pages + count) % count;
        UpdateDisplay();
    }

    private void UpdateDisplay()
    {
        if (StoryEntry.Get(MemoriesLyrinBookSelect.dataList, index) is not { } character)
            return;
        // The actor is taken from the template once and then given a new figure for each
        // character.
        if (actor == null)
            actor = TemplateParts.Take<Actor>(lnk_Actor)!;
        // Hidden until its figure is loaded, so that a half-loaded portrait is not seen.
        actor.SceneObject.SetActive(false);
        actor.Init(character.figure, UsualFace, loader);
        if (loader.isLoading)
            StartRoutine(WaitLoadActor(actor));
        else
            actor.SceneObject.SetActive(true);
        var profile = CharaProfileDataContainer.instance.Get(character.item.key);
        txt_CharacterNameText.Content = character.name;
        txt_CharacterVoiceText.Content = profile?.cv_name ?? "";
        txt_CharacterDetailText.text = profile?.introduction ?? "";
        // Writes 0 under the character's own key, which marks them as looked at.
        Preferences.Set(string.Format(CultureInfo.InvariantCulture, MemoriesLyrinBookSelect.NEW_KEY_NAME_FMT, character.item.key), 0);
    }

    private IEnumerator WaitLoadActor(Actor shown)
    {
        // Busy is paired with Unbusy after the wait, so a new way out of this routine has to
        // release it as well.
        Busy();
        while (loader.isLoading)
            yield return null;
        Unbusy();
        shown.SceneObject.SetActive(true);
    }
}
