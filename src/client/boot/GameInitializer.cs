using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Adds the managers of the game once all they need is there, and opens the first page. Then it goes.</summary>
public class GameInitializer : Component
{
    private const string FirstPage = "TitleTop";

    protected override void OnStarted() => StartRoutine(Initialize());

    private IEnumerator Initialize()
    {
        while (AppInitializer.state < AppInitializer.State.InitializedAssetBundle)
            yield return null;
        ProceduralEventFormat.InitializeID();
        AddManagers(SceneObject);
        if (GlobalSettings.isValid)
            GlobalSettings.instance.LoadOption();
        OpenFirstPage();
        Destroy(this);
    }

    private static void AddManagers(SceneObject boot)
    {
        boot.Add<GameManager>();
        boot.Add<RewardManager>();
        boot.Add<UserManager>();
        boot.Add<CardManager>();
        boot.Add<CardInventoryManager>();
        boot.Add<DeckManager>();
        boot.Add<StageGroundManager>();
        boot.Add<StoryManager>();
        boot.Add<TutorialManager>();
        boot.Add<StoryText>();
        boot.Add<SpotManager>();
        boot.Add<TweenPool>();
        boot.Add<ItemManager>();
        boot.Add<HomeManager>();
        boot.Add<CharacterAwardManager>();
        boot.Add<QuizManager>();
        boot.Add<RunGameManager>();
        boot.Add<OfflineManager>();
        boot.Add<TouchEffect>();
    }

    private static void OpenFirstPage()
    {
        if (PageManager.isValid)
            PageManager.instance.mainContext?.Change(FirstPage);
    }
}
