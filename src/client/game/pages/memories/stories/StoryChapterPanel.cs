using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Whose stories are listed beside it: a title and a portrait that looks as at home.</summary>
public abstract class StoryChapterPanel : Component
{
    /// <summary>A character's number is a part of that of each of their figures.</summary>
    private const int FiguresOfCharacter = 1000000;

    public SplitAlphaImage img_StoryIcon = null!;
    public TextEx txt_Title = null!;
    public TemplateLinker lnk_actor = null!;

    private readonly HomeManager.CharaReactionData reactions = new();
    private Actor? actor;
    private Routine? portrait;

    protected AssetLoader Loader => AssetLoader.For(this, ref field);

    public void Setup(int book_id)
    {
        if (StoryBookContainer.instance.Get(book_id) is not { } book)
            return;
        txt_Title.Content = book.title;
        ShowPortrait(CharaContainer.instance.Get(FindCharacter(StoryId.LargeIdForBookId(book_id))));
        var settings = OutGameSettings.instance;
        BackGroundManager.instance.LoadImage(settings.bgFadeTime, settings.story.bg_name_side_chapter);
    }

    /// <summary>Who stands for the stories; 0 for nobody.</summary>
    protected abstract int FindCharacter(int llll);

    /// <summary>What is shown of a character who has no figure.</summary>
    protected virtual void ShowIcon(int image)
    {
    }

    private void ShowPortrait(CharaContainer.Item? character)
    {
        portrait?.Stop();
        if (actor == null)
            actor = TemplateParts.Take<Actor>(lnk_actor)!;
        actor.SceneObject.SetActive(false);
        img_StoryIcon.Enabled = false;
        LoadSupportUtility.KeepPicture(img_StoryIcon);
        if (character is not null && StoryCharacterContainer.instance.Get(character.imageid) is not null)
            portrait = StartRoutine(DoSetActor(actor, character.imageid));
        else if (character is not null)
            ShowIcon(character.imageid);
    }

    private IEnumerator DoSetActor(Actor shown, int figure)
    {
        reactions.Load(Loader, figure / FiguresOfCharacter, null);
        while (Loader.isLoading)
            yield return null;
        int face = reactions.GetRandom((int)HomeManager.CharaReactionData.ReactionType.CHARASTORY_TOP).face_id;
        shown.Init(figure, face, Loader);
        shown.SceneObject.SetActive(true);
    }
}
