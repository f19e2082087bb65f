/*
 * Tests the content packer by writing small sources into a temporary folder, packing them and
 * looking at the errors, the import count or the files that result. Write and Pack carry most
 * tests: Write puts a source below "content", and Pack runs a new packer over it and asserts
 * whether it succeeds. The voice tests go through Speak instead, which only splits a dialogue into
 * the sources of its voices and packs nothing. One test loads the packed output through the
 * engine, and another runs the packer as a child process to read its error stream.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class ContentPackerTests : IDisposable
{
    /// <summary>
    /// The text "0 0 4 4" stands only in the viewBox, so tests can replace it to get a picture of
    /// another size while the red square keeps its own.
    /// </summary>
    private const string Dot =
        "<svg viewBox=\"0 0 4 4\" xmlns=\"http://www.w3.org/2000/svg\"><rect width=\"4\" height=\"4\" fill=\"#ff0000\" /></svg>";

    private const string Acts = "state,clip,loop,speed,conditions,next,blend\n";

    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees another's sources, cache or
    /// output.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("packer-").FullName;

    private string Output => Path.Combine(folder, "output");

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("xor/one/a/page.xml", "<Object><Nothing /></Object>", "page.xml:1: Nothing")]
    [InlineData("xor/one/a/page.xml", "<Object>\n<Image Nothing=\"1\" /></Object>", "page.xml:2: Image.Nothing")]
    [InlineData("xor/one/a/page.xml", "<Object>\n<Image Sprite=\"xor/one/a/none\" /></Object>", "\"xor/one/a/none\" leads nowhere")]
    [InlineData("xor/one/a/page.xml", "<Object>\n\n<Use template=\"none\" /></Object>", "page.xml:3: Use: there is no template \"none\"")]
    [InlineData("xor/one/a/page.xml", "<Object>\n<", "page.xml:2:")]
    [InlineData("xor/one/a/page.scene.xml", "<Object>\n<Camera /></Object>",
        "page.scene.xml:2: the outermost object stands for the scene itself")]
    [InlineData("xor/one/a/page.data.xml", "<Nothing />", "Nothing")]
    [InlineData("xor/one/a/a.data.xml", "<AnimEventData><stateInfos name=\"a\">\n<eventInfos name=\"PLAY\" /></stateInfos></AnimEventData>",
        "a.data.xml:2: event \"PLAY\"")]
    [InlineData("xor/one/a/a.data.xml",
        "<AnimEventData><stateInfos name=\"a\">\n<eventInfos name=\"PLAY_SE\" /></stateInfos></AnimEventData>", "needs 1 texts")]
    [InlineData("xor/one/a/a.data.xml",
        "<AnimEventData><stateInfos name=\"a\">\n<eventInfos name=\"PLAY_SE_OBJ\" stringParams=\"b\" /></stateInfos></AnimEventData>",
        "objectDatas has no \"b\"")]
    [InlineData("xor/one/a/a.data.xml",
        "<AnimEventData><stateInfos name=\"a\"><eventInfos name=\"MOVE_END\" time=\"last\" />\n<eventInfos name=\"MOVE_END\" time=\"3\" /></stateInfos></AnimEventData>", "a.data.xml:2: event \"MOVE_END\" at \"3\": it comes before")]
    [InlineData("off/one/effect/a.xml", "<Object name=\"b\" />", "must be \"a\"")]
    [InlineData("xor/one/a/page.glsl", "void main() {}", "a shader has a name and at least one pass")]
    [InlineData("xor/one/a/page.font.xml", "<InstalledFont families=\"No such font;Nor this\" packages=\"fonts-none\" />",
        "none of its fonts is installed")]
    [InlineData("xor/one/a/a.anim.json", "{\n\"length\": 1,\n\"turn\": { \"Wing\": \"0 0\" } }",
        "a.anim.json:3: there is no bone \"Wing\"")]
    [InlineData("xor/one/a/a.anim.json", "{ \"length\": 1, \"set\": {\n\"Camera.Zoom\": \"0 0\" } }",
        "a.anim.json:2: there is no Camera with a \"Zoom\"")]
    [InlineData("xor/one/a/a.anim.json", "{ \"length\": 1, \"set\": {\n\"Portrait.Wink\": \"0 0\" } }",
        "a.anim.json:2: there is no Portrait with a \"Wink\"")]
    [InlineData("xor/one/a/a.anim.json", "{ \"length\": 1, \"turn\": {\n\"Head\": \"0 0, .5 9, .4 0\" } }",
        "a.anim.json:2: \".4 0\" must come after")]
    [InlineData("xor/one/a/a.anim.json", "{ \"length\": 1, \"at\": {\n\"Head\": \"0 0 1\" } }",
        "a.anim.json:2: \"0 0 1\" must be a time, three numbers")]
    [InlineData("xor/one/a/a.anim.json", "{ \"length\": 1,\n\"turn\": 3 }", "a.anim.json:2: a clip is an object")]
    [InlineData("xor/one/a/a.acts.csv", Acts + "wait,,yes,,,stay\nwave,wave", "a.acts.csv:3: there is no clip \"wave\"")]
    [InlineData("xor/one/a/a.acts.csv", Acts + "wait,,yes,,,stay\nhop,,,,,land", "a.acts.csv:3: there is no state \"land\"")]
    [InlineData("xor/one/a/a.acts.csv", Acts + "wait,,yes,,,stay\nspin,,yes", "a.acts.csv:3: \"spin\" cannot reach \"end\"")]
    [InlineData("xor/one/a/a.acts.csv", Acts + "wait,,yes,,,stay\nrise,,,,,fall\nfall,,,,,rise",
        "a.acts.csv:4: \"fall\" cannot reach \"end\"")]
    [InlineData("xor/one/a/a.acts.csv", Acts + "wait,,yes,,go,end\n,,,,go=on,end",
        "a.acts.csv:3: \"go\" is a Trigger in line 2 and a Bool here")]
    [InlineData("xor/one/a/page.cutout.svg", "<svg viewBox=\"0 0 4 4\" xmlns=\"http://www.w3.org/2000/svg\" data-thickness=\"thin\" />",
        "must be a number")]
    [InlineData("xor/one/a/page.cutout.svg", "<svg viewBox=\"0 0 4 4\" xmlns=\"http://www.w3.org/2000/svg\" data-glow=\"much\" />", "much")]
    [InlineData("xor/one/a/page.psd", "", "no importer knows sources of this kind")]
    [InlineData("xor/one/a/a page.txt", "", "may hold no blanks")]
    [InlineData("xor/one/a/a_name_that_is_so_long_that_no_list_of_bundles_could_ever_hold_all_of_it.txt", "", "is longer than 64 bytes")]
    [InlineData("xor/one/a/note.txt", "one\nse_0100100000040\n", "note.txt:2: there is no \"se_0100100000040\"")]
    [InlineData("xor/one/container/stage.csv", "key,name,assetId\n1,Square,100000101\n", "stage.csv:2: there is no \"stage_100000101\"")]
    [InlineData("xor/one/container/story.csv", "key,hasScriptIntro\n200030101,true\n",
        "story.csv:2: 200030101 has no row in sidesummary.csv")]
    [InlineData("xor/one/container/costume.csv", "key,anime,portrait2d_scale\n7,true,1\n",
        "costume.csv:2: there is no \"xor/dir/portrait2d/000000007/000000007\"")]
    [InlineData("xor/one/container/none.csv", "key\n1\n", "no table is called none")]
    [InlineData("xor/one/container/chara.csv", "key,name\n2,b\n1,a\n", "chara.csv")]
    public void RefusesWhatWouldFailInTheGame(string path, string text, string fault)
    {
        Write(path, text);

        var packer = Pack(false);

        // Only one of the errors has to match, since a tiny source may have other faults as well.
        Assert.Contains(packer.Errors, error => error.ToString().Contains(fault, StringComparison.Ordinal));
        // A refused pack must not leave even an empty output folder behind.
        Assert.False(Directory.Exists(Output));
    }

    [Theory]
    [InlineData("fade,in\ntalc,1", ":2: nothing is called \"talc\"")]
    [InlineData("suzu.move,1\nchara,1000101,suzu", ":1: nothing is called \"suzu.move\"")]
    [InlineData("[A]\nfade,in\njump,[A]", ":3: there is no \"[A]\" below")]
    [InlineData("choice,Yes.:[YES],No.:[NO]\n[YES]", ":1: there is no \"[NO]\" below")]
    [InlineData("if_memories,[YES]\n[YES]", ":1: there is no \"\" below")]
    [InlineData("talk,1\n\n+talk,2", ":3: the dialogue has no line \"2\"")]
    [InlineData("chara,1000101,suzu\nplace,,kaede", ":2: no figure is called \"kaede\" yet")]
    [InlineData("image_ex,xor/dir/a/b,9,9", ":1: there is no \"xor/dir/a/b\": make it, or mend the name")]
    [InlineData("bgm,play,7", ":1: there is no \"bgm_000000007\": make it, or mend the name")]
    [InlineData("chara,7,suzu,10\nsuzu.facial,13", ":2: there is no \"character_bustup_000000007_13\": make it, or mend the name")]
    public void RefusesAScriptThatWouldStopWhileItPlays(string script, string fault)
    {
        Write("xor/one/story_script/story_script_800010001.txt", script);
        // The dialogue has only the key 1, which lets "talk,1" pass and makes "+talk,2" the one
        // fault of its script.
        Write("xor/one/story_text/story_text_800010001.txt", "key,name\n1,Suzu");
        Write("xor/dir/bustup/000000007/character_bustup_000000007_10.txt", "");
        // Exactly one error may come, and nothing may follow the expected words. A fault that set
        // off further errors would fail here.
        Assert.EndsWith("story_script_800010001.txt" + fault, Assert.Single(Pack(false).Errors).ToString());
    }

    [Fact]
    public void WhoeverSpeaksInAStoryHasAVoice()
    {
        // The rows say the same words, so a difference between voices can come only from the name.
        // The fourth row leaves its last column empty and must get no voice.
        var voices = Speak("1,Wick,,…!,1\n2,Bill,,…!,1\n3,Bill,,…!,1\n4,Bill,,…!,\n");
        // The three characters before the last six of the path are the key of the row, padded to
        // three digits.
        Assert.Equal(["001", "002", "003"], voices.Select(static voice => voice.Path[^9..^6]));
        Assert.Matches("[A-G][0-9]u/", voices[0].Text);
        Assert.NotEqual(voices[0].Text, voices[1].Text);
        // Rows 2 and 3 differ only in their key, which must not change how Bill sounds.
        Assert.Equal(voices[1].Text, voices[2].Text);
    }

    [Fact]
    public void AVoiceAtHomeBeginsWithItsMoodAndLastsAsLongAsItsWords()
    {
        // The notes under "lines" belong to the row whose key ends in 2020003. That row gets no
        // voice of its own here, but the two others must begin with its notes.
        Write("xor/dir/voice_chara/all.speech.json", "{ \"voices\": { \"1\": {} }, \"lines\": { \"2020003\": \"C5a/0.1\" } }");
        var voices = Speak("HOME,Hm,,10000002020003\nHOME,Oh!,,10000002020301\nHOME,I kept your chair warm.,,10000002020302\n",
            "xor/one/chara_reaction");
        Assert.Equal(["020301", "020302"], voices.Select(static voice => voice.Path[^12..^6]));
        Assert.All(voices, static voice => Assert.StartsWith("C5a/0.1 ", voice.Text));
        // Slashes are counted to measure length. The opening "C5a/0.1" has one of them, which
        // leaves 3 for the short exclamation and 7 for the longer sentence.
        Assert.Equal([4, 8], voices.Select(static voice => voice.Text.Count(static letter => letter == '/')));
    }

    [Fact]
    public void AQuestionRisesAfterManyWords()
    {
        string notes = Assert.Single(
            Speak("1,Wick,,The lamp on the hill has been dark since the last festival and nobody has asked why. Do you?,1")).Text;
        // A tone becomes its octave and its place in the scale, because octaves begin at C and the
        // alphabet would order the letters wrongly. B4 becomes ("4", 6) and C5 becomes ("5", 0),
        // so C5 compares as higher. Only notes with a vowel are taken.
        var tones = Regex.Matches(notes, "([A-G])([0-9])[aeiou]/")
            .Select(static tone => (tone.Groups[2].Value, "CDEFGAB".IndexOf(tone.Value[0]))).ToArray();
        // Only the last two tones are compared: the question has to end higher than the tone
        // before.
        Assert.True(tones[^1].CompareTo(tones[^2]) > 0, notes);
    }

    /// <summary>Of a line that is too long for the slow, the quick say all.</summary>
    [Fact]
    public void NobodyFallsSilentWhileTheirWordsStillAppear()
    {
        const string Line = "The lamp on the hill has been dark since the last festival and nobody has asked why it is.";
        // The third column of the dialogue picks the guest, so the same line is spoken once at
        // tempo 60 and once at 140.
        Write("xor/dir/voice_chara/all.speech.json", "{ \"guests\": { \"1\": { \"tempo\": 60 }, \"2\": { \"tempo\": 140 } } }");
        var voices = Speak($"1,Slow,1,{Line},1\n2,Quick,2,{Line},1\n");
        // Sung vowels are counted: the quick guest gets 25 of them, and the slow one stops after
        // 17.
        Assert.Equal([17, 25], voices.Select(static voice => Regex.Count(voice.Text, "[aeiou]/")));
    }

    /// <summary>A guest of the stories, in a voice that a file gives or that its name does.</summary>
    [Fact]
    public void AGuestSpeaksAsItsFigureDoes()
    {
        // Only 6000101 has an entry. Both rows have the same name and words, so the figure's
        // number alone decides who gets the paper instrument.
        Write("xor/dir/voice_chara/all.speech.json", "{ \"guests\": { \"6000101\": { \"instrument\": \"paper\" } } }");
        var voices = Speak("1,Wick,6000101,Hm!,1\n2,Wick,6000201,Hm!,1\n");
        Assert.Equal([true, false], voices.Select(static voice => voice.Text.Contains("Paper", StringComparison.Ordinal)));
    }

    [Fact]
    public void RefusesAnActThatLoopsWhereItsClipDoesNot()
    {
        // The clip does not say that it loops, though it ends at the angle where it began. The
        // table's "yes" contradicts it, and that needs two sources, which the cases of one source
        // above cannot give.
        Write("xor/one/a/nod.anim.json", "{ \"length\": 1, \"turn\": { \"Head\": \"0 0, .5 9, 1 0\" } }");
        Write("xor/one/a/a.acts.csv", Acts + "wait,nod,yes,,,stay");
        Assert.Contains(Pack(false).Errors,
            static error => error.ToString().EndsWith("a.acts.csv:2: \"wait\" loops, but its clip does not", StringComparison.Ordinal));
    }

    [Fact]
    public void TakesTheFirstFontThatIsInstalled()
    {
        // The first family is not to be found, so packing succeeds only if the search goes on to a
        // later one. The machine that runs this needs at least one of the other three.
        Write("xor/one/a/a.font.xml", "<InstalledFont families=\"No such font;Noto Sans CJK JP;Hiragino Sans;Yu Gothic\" />");
        Pack();
    }

    [Fact]
    public void TellsWhatItWasMakingWhenItBreaksDown()
    {
        Write("xor/one/a/huge.svg", Dot.Replace("0 0 4 4", "0 0 400000 400000", StringComparison.Ordinal));
        string packer = typeof(ContentPacker).Assembly.Location;
        // A process of its own keeps the breakdown out of the test run and gives an error stream
        // to read. ReadToEnd returns when that stream closes, so no separate wait is needed.
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", [packer, "pack", Path.Combine(folder, "content"), Path.Combine(folder, "cache"), Output])
            {
                RedirectStandardError = true,
            })!;
        Assert.EndsWith("while it made xor/one/a/huge", process.StandardError.ReadToEnd().TrimEnd(), StringComparison.Ordinal);
    }

    [Fact]
    public void RefusesTwoSourcesOfOneAsset()
    {
        // Without their endings both files are called "xor/one/a/dot", and an asset may have only
        // one source.
        Write("xor/one/a/dot.svg", Dot);
        Write("xor/one/a/dot.png", "");
        Assert.Contains(Pack(false).Errors, static error => error.Message.Contains("too", StringComparison.Ordinal));
    }

    [Fact]
    public void NamesBothPlacesOfAPageThatTwoFilesHave()
    {
        const string Page =
            "<PageSceneContainer>\n<scenes name=\"Top\"><pages name=\"Top\" className=\"Page\" /></scenes></PageSceneContainer>";
        Write("xor/one/a/screens.data/home.xml", Page);
        Write("xor/one/a/screens.data/title.xml", Page);
        // Other errors about these bare pages are filtered out, so that the check below sees only
        // the doubled name.
        string[] found = [.. Pack(false).Errors.Select(static error => error.ToString())
            .Where(static error => error.EndsWith("2 pages of this name", StringComparison.Ordinal))];
        // Collection wants exactly two errors in this order, home before title.
        Assert.Collection(found, static error => Assert.Contains("home.xml:2: Top", error),
            static error => Assert.Contains("title.xml:2: Top", error));
    }

    [Fact]
    public void WhatNobodyHasMadeYetStandsOnAListUntilItIsThere()
    {
        Write("missing.txt", "# To do\nef_btl_00000_001\n");
        Write("xor/one/a/note.txt", "ef_btl_00000_001");
        Pack();
        Write("off/one/effect/ef_btl_00000_001.xml", "<Object name=\"ef_btl_00000_001\" />");
        Assert.Contains("missing.txt:2: \"ef_btl_00000_001\" is there now", Assert.Single(Pack(false).Errors).ToString());
    }

    [Fact]
    public void RefusesAssetsThatNeedThemselves()
    {
        // The hen needs the egg and the egg needs the hen, so neither could be made first.
        Write("xor/one/a/hen.xml", "<Object><DragArea dragObj=\"xor/one/a/egg\" /></Object>");
        Write("xor/one/a/egg.xml", "<Object><DragArea dragObj=\"xor/one/a/hen\" /></Object>");
        Assert.Contains(Pack(false).Errors, static error => error.Message.StartsWith("needs itself: ", StringComparison.Ordinal));
    }

    [Fact]
    public void OnlyWhatHasChangedIsMadeAnewAndOldBuildsGo()
    {
        Write("xor/one/a/dot.svg", Dot);
        Write("xor/one/a/words.txt", "one");
        Write("templates/frame.xml", "<Image name=\"Frame\" Sprite=\"xor/one/a/dot\" />");
        Write("xor/one/a/page.xml", "<Object name=\"Page\"><Use template=\"frame\" /></Object>");
        // The three imports are the picture, the words and the page. The template is not counted
        // by itself.
        Assert.Equal(3, Pack().ImportCount);
        string[] before = Files();
        // Pack makes a new packer on each call, so what is unchanged can be known only from the
        // folders on disk.
        Assert.Equal(0, Pack().ImportCount);
        Assert.Equal(before, Files());

        Write("xor/one/a/words.txt", "two");
        Assert.Equal(1, Pack().ImportCount);
        string[] after = Files();
        // As many files as before, yet one new name: a changed asset gets a file of another name,
        // and the file it replaces is removed.
        Assert.Equal(before.Length, after.Length);
        Assert.Single(after.Except(before));

        // A template is made anew with those that it uses.
        Write("templates/frame.xml", "<Image name=\"Border\" Sprite=\"xor/one/a/dot\" />");
        // The one import is the page that uses the frame. The picture named in the template has
        // not changed and is not made again.
        Assert.Equal(1, Pack().ImportCount);
    }

    [Fact]
    public void TheGameLoadsWhatWasPacked()
    {
        Write("xor/one/a/dot.svg", Dot);
        Write("off/one/a/words.txt", "words");
        Write("xor/one/set/small.atlas/red.svg", Dot);
        Write("xor/one/set/small.atlas/big.svg", Dot.Replace("0 0 4 4", "0 0 60 40", StringComparison.Ordinal));
        Write("xor/one/a/page.xml", "<Object name=\"Page\"><Image Sprite=\"xor/one/set/small/red\" /></Object>");
        Pack();

        // The content folder is a static setting that outlives this test, so it is kept here and
        // put back in the finally block, even when an assertion fails.
        string shipped = Folders.Content;
        using var host = new TestHost();
        Folders.Content = Output;
        try
        {
            var boot = new SceneObject("boot");
            boot.Add<InstantiateManager>();
            var assets = boot.Add<AssetLoadManager>();
            assets.LoadInternalManifest(false, false);
            // The manifest has to be in before assets are asked for, hence a wait here and a
            // second one after the four loads.
            StepUntil(host, () => !assets.isLoading);
            var loader = boot.Add<AssetLoader>();
            var words = loader.Load<TextAsset>(new AssetPath("off/one/a/words"));
            var page = loader.Load<SceneObject>(new AssetPath("xor/one/a/page"));
            var list = loader.Load<TextureSpriteList>(new AssetPath("xor/one/set", "small", "small__list"));
            var alpha = loader.Load<Texture>(new AssetPath("xor/one/a", "dot", "dot__a"));
            StepUntil(host, () => !loader.isLoading);

            Assert.Equal("words", words.GetAsset<TextAsset>()!.Text);
            Assert.Equal("red", page.GetAsset<SceneObject>()!.Get<Image>()!.Sprite!.Name);
            // Pictures are packed at one and a half times their drawn size: 60 by 40 becomes 90 by
            // 60, and the width of 4 below becomes 6.
            Assert.Equal(new System.Numerics.Vector2(90, 60), list.GetAsset<TextureSpriteList>()!.Get("big")!.TextureRect.Size);
            Assert.Equal(6, alpha.GetAsset<Texture>()!.Width);
        }
        finally
        {
            Folders.Content = shipped;
        }
    }

    /// <summary>The voices of what is said in a story, or in another place.</summary>
    private Source[] Speak(string dialogue, string place = "xor/one/story_text")
    {
        // The file has the same name in any place, and the place decides which importer is found.
        // A test that needs all.speech.json has to write it before it calls this.
        Write(place + "/story_text_800010001.txt", dialogue);
        string path = Path.Combine(folder, "content", place);
        var source = new Source(place, path) { Files = Directory.GetFiles(path) };
        // The first source of the split is not a voice and is skipped, so index 0 is the first
        // voice.
        return Importers.Find(source.Path)!.Value.Importer.Split(source, new Content(Path.Combine(folder, "content"))).Skip(1).ToArray();
    }

    private static void StepUntil(TestHost host, Func<bool> isOver)
    {
        // After 5000 steps with a pause of a millisecond each, the wait gives up and the assertion
        // below fails, so a load that never ends cannot hang the run. The pause leaves time to
        // other threads.
        for (int i = 0; i < 5000 && !isOver(); i++)
        {
            Thread.Sleep(1);
            host.Step();
        }

        Assert.True(isOver());
    }

    /// <summary>
    /// Makes the folders on the way and replaces a file that is already there, which is how tests
    /// change a source between two packs.
    /// </summary>
    private void Write(string path, string text)
    {
        string file = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// Fails the test when the outcome is not the expected one, with the packer's errors as the
    /// message. The packer is returned so that a test can read its errors or import count.
    /// </summary>
    private ContentPacker Pack(bool succeeds = true)
    {
        var packer = new ContentPacker(Path.Combine(folder, "content"), Path.Combine(folder, "cache"));
        Assert.True(packer.Pack(Output) == succeeds, string.Join('\n', packer.Errors));
        return packer;
    }

    /// <summary>
    /// The paths are sorted so that two lists can be compared item by item. Names that end in
    /// "_internal" are left out, so the counts and differences cover only the remaining files.
    /// </summary>
    private string[] Files() => Directory.GetFiles(Path.Combine(Output, "AssetBundles"), "*", SearchOption.AllDirectories)
        .Where(static file => !file.EndsWith("_internal", StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToArray();
}
