using System;
using System.Collections;
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What is to be fetched.</summary>
public partial class DownloadManager
{
    private const string ListFolder = "xor/one/bundle_settings/";
    private const string BasicList = "copybasicassetbundlesettings";
    private const string FirstLoadList = "copyfirstloadassetbundlesettings";
    private const string TutorialList = "copytutorialassetbundlesettings";

    private const string StoryVoices = "xor/dir/voice_story";
    private const int ScenesOfStory = 5;
    private const int DeckSlots = 6;

    /// <summary>Adds the bundles of an authored list that are neither stored nor shipped, with what they need.</summary>
    public void AddCopyAssetBundleSettings(CopyAssetBundleSettings? settings, AssetBundleFiles files, bool ignore_story_voice = false)
    {
        if (settings == null)
            return;
        foreach (string name in settings.assetPathList)
        {
            if (name.Length > 0 && !(ignore_story_voice && name.StartsWith_Fast(StoryVoices)))
                files.Add(name, true, true, true);
        }
    }

    /// <summary>What the tutorial needs, and on request what is needed from the start.</summary>
    public IEnumerator AddTutorialData(AssetBundleFiles files, bool is_first = true) => AddLists(TutorialList, false, is_first, files);

    /// <summary>What the game needs outside of stories, and on request what is needed from the start.</summary>
    public IEnumerator AddBasicSettingsData(AssetBundleFiles files, bool is_first = true) => AddLists(BasicList, true, is_first, files);

    public IEnumerator AddNeedDownloadBasicData(AssetBundleFiles files) => AddNeedDownloadAll();

    /// <summary>Everything that is neither stored nor shipped.</summary>
    public IEnumerator AddNeedDownloadAll()
    {
        yield return AddBasicSettingsData(tempFiles);
        tempFiles.AddNeedDownloadAll(true);
    }

    /// <summary>What the cards of the selected deck look and sound like.</summary>
    public void AddSelectDeckData(AssetBundleFiles files)
    {
        int deck = DeckManager.instance.selectDeckIndex;
        for (int slot = 0; slot < DeckSlots; slot++)
        {
            if (BattleCardContainer.instance.Get(DeckUtility.GetCardID(deck, CardManager.CharacterType.Battle, slot)) is { } battle)
            {
                InGameCharacterLoader.CheckAddFilesCard(files, battle);
                SoundManagerEx.CheckAddFilesCard(files, battle);
            }

            if (AssistCardContainer.instance.Get(DeckUtility.GetCardID(deck, CardManager.CharacterType.Assist, slot)) is { } assist)
                SoundManagerEx.CheckAddFilesCard(files, assist);
        }
    }

    /// <summary>The voices that the dialogue of a story asks for, which may be those of other stories.</summary>
    public IEnumerator AddStoryVoiceList(int story_id)
    {
        var stories = new Lenient.List<long>();
        for (int scene = 0; scene <= ScenesOfStory; scene++)
        {
            string name = $"story_text_{story_id:D9}{(scene == 0 ? "" : $"_{scene:D2}")}";
            var path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "story_text", name);
            loader.Load<TextAsset>(
                path, AssetLoadFlag.IgnoreError, () => AddVoices(AssetLoadManager.current!.GetAsset<TextAsset>(), stories));
        }

        yield return loader.DoWait();
        foreach (long story in stories)
            tempFilesStoryVoice.Add($"{StoryVoices}/{story:D9}", true, true, true);
    }

    /// <summary>A voice is called by the number of its story and a line of it. Lines of text begin with a number.</summary>
    private static void AddVoices(TextAsset? dialogue, Lenient.List<long> stories)
    {
        if (dialogue == null)
            return;
        for (var reader = new CsvReader(dialogue.Text); !reader.isAllEnd; reader.NextLine())
        {
            reader.Pop(out string line, "");
            if (!int.TryParse(line, NumberStyles.Integer, CultureInfo.InvariantCulture, out _))
                continue;
            string voice = "";
            for (int field = 0; field < 4; field++)
                reader.Pop(out voice, "");
            int end = voice.IndexOf('_');
            if (end > 0 && long.TryParse(voice.AsSpan(0, end), NumberStyles.Integer, CultureInfo.InvariantCulture, out long story)
                && stories.IndexOf(story) < 0)
                stories.Add(story);
        }
    }

    /// <summary>While a new manifest waits in reserve the lists come from its build.</summary>
    private IEnumerator AddLists(string list, bool ignoreStoryVoice, bool isFirst, AssetBundleFiles files)
    {
        var load = LoadList(list);
        var firstLoad = isFirst ? LoadList(FirstLoadList) : null;
        yield return loader.DoWait();
        AddCopyAssetBundleSettings(load.GetAsset<CopyAssetBundleSettings>(), files, ignoreStoryVoice);
        AddCopyAssetBundleSettings(firstLoad?.GetAsset<CopyAssetBundleSettings>(), files);
    }

    private AssetLoadObject LoadList(string name) =>
        loader.Load<CopyAssetBundleSettings>(new AssetPath(ListFolder + name), AssetLoadFlag.ReferenceReserve);
}
