/*
 * Runs the home page of a new player through taps, touches and frames, from the arranging of
 * companions to the answers of a touched model. Each test starts with GoHome, which prepares
 * costumes and a favourite, enters a name on the title page and returns the running title; the
 * caller disposes it. What loads beside the frames is awaited with Until. The tables are added
 * when the test object is created, so they are there before the title starts.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Engine;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.Pages.Title;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Home;

/// <summary>A new player's home, with the pages as they are shipped.</summary>
public sealed class HomePageTests : IDisposable
{
    /// <summary>
    /// Character 5 is the pair of 1 and 2, and costume 5000101 combines theirs in the same way. The
    /// last rank begins at 100 points, which the test of the gauge relies on.
    /// </summary>
    private readonly TableSet tables = new TableSet()
        .Add("chara.csv", "key,name,kana,imageid", "1,Suzu,すず,1000101", "2,Kaede,かえで,2000101", "5,Suzu and Kaede,すず,5000101")
        .Add("charaalias.csv", "key,type,name,kana")
        .Add("chararank.csv", "key,totalExp", "1,0", "2,100")
        .Add("characombination.csv", "key,charaid1,charaid2", "5,1,2")
        .Add("charaimageoffset.csv", "key,offset")
        .Add("costumecombination.csv", "key,costumeid1,costumeid2", "5000101,1000101,2000101")
        .Add("costume.csv", "key,charaid,iconid,adventure_costumeid", "1000101,1,1000101,1000101", "2000101,2,2000101", "5000101,5,5000101")
        .Add("storycharacter.csv", "key,name", "1000101,Suzu")
        .Add("battlecard.csv", "key,charaid,rarity", "100111001,1,R")
        .Add("assistcard.csv", "key,charaid,rarity")
        .Add("string.json", """{ "private_error": { "4": "Someone has to stay at home." }, "myroom_close": { "1": "Leave?" } }""");

    public void Dispose() => tables.Dispose();

    [Fact]
    public void NothingIsLostThatTheDiskWouldNotTake()
    {
        using var title = GoHome();
        title.Tap("Base/Way/MyCharacter");
        title.Tap("Base/Mine/Sheet/Arrange");
        // Emptying the one slot in use is refused with a message, and the count stays 1.
        title.Tap("Sheet/Characters/View/Content/item0/Nobody");
        Assert.Equal(("SystemMessageBelt", 1), (title.Page, UserManager.instance.GetFavoriteCount()));

        title.Host.Step(90);
        title.Rest();
        title.Tap("Sheet/Places/Place2/Who");
        title.Tap("Sheet/Characters/View/Content/item2/Somebody");
        title.Host.ExpectsErrors = true;
        // The save fails from here on until the hook is taken away. The favourites held in memory
        // must not change either, hence the count of 1 after the failed confirmation.
        OfflineManager.instance.saves.BeforeStep = static () => throw new IOException("full");
        title.Tap("Sheet/Confirm");
        Assert.Equal(("SystemMessage", 1), (title.Page, UserManager.instance.GetFavoriteCount()));

        title.Tap("Box/Body/Buttons/OK");
        OfflineManager.instance.saves.BeforeStep = null;
        // Nothing is chosen again before this second confirmation, so the sheet must have kept the
        // choice through the error. After the restart the slot can be right only if it was really
        // stored.
        title.Tap("Sheet/Confirm");
        title.Restart();
        title.TapMiddle();
        Assert.Equal(("HomeTop", new UserManager.FavoriteInfo(2, 0, 2000101, 1)), (title.Page, UserManager.instance.GetFavoriteInfo(1)));
    }

    /// <summary>Beyond the last rank there is no way to go.</summary>
    [Theory]
    [InlineData(50, 0.5f)]
    [InlineData(100, 1f)]
    public void TheBondWithACompanionFillsItsGauge(int reached, float fill)
    {
        using var title = GoHome();
        // Rank 1 runs from 0 to 100 points, so 50 gives half a gauge. At 100 the last rank is
        // reached, and the gauge stays full instead of starting again at 0.
        UserCharaInfoEx.GetCharaInfo(1)!.chara_exp = reached;
        var home = HomeManager.instance.homeTop!;
        home.UpdateMyCharaThumbs();
        Assert.Equal(fill, home.sld_CpGauge!.Value);
    }

    /// <summary>Some lines come without a movement. The next touch is answered all the same.</summary>
    [Fact]
    public void EveryPartOfALivingModelAnswersAgainAndAgain()
    {
        using var title = GoHome();
        var home = HomeManager.instance;
        // The shipped lines have to be in and the first one spoken before the list is cleared;
        // otherwise they could still arrive among the lines read below.
        Until(title, () => home.charaPortrait2dReactionData.isLoaded && home.navigator is { isLoading: false }
            && home.prevReaction.text.Length > 0);
        home.charaPortrait2dReactionData.reactionList.Clear();
        home.charaPortrait2dReactionData.Read("""
            PORTRAIT2D_HEAD_CP1,Head,,,0,0
            PORTRAIT2D_BODY_CP1,Body,,,12,0
            PORTRAIT2D_ARM_CP1,Arm,,,10,2
            """);
        // No two touches in a row expect the same words, so an answer left over from the touch
        // before cannot pass for a new one. Several parts share a line: face and head, hand and
        // arm, leg and belly.
        foreach (string touch in new[] { "D_REF_HEAD Head", "D_REF_BELLY2 Body", "D_REF_ARM_L1 Arm", "D_REF_FACE Head", "D_REF_HAND_R2 Arm",
            "D_REF_LEG Body" })
        {
            Until(title, () =>
            {
                Portrait2dHitTest.OnTouch!("001000101", touch.Split(' ')[0]);
                return home.prevReaction.text == touch.Split(' ')[1];
            });
        }
    }

    /// <summary>A card's picture fills the screen, and so does what takes its touches.</summary>
    [Fact]
    public void ACardTurnsToTheNextOneWhereverItIsFlicked()
    {
        using var title = GoHome();
        var home = HomeManager.instance;
        // Two slots are filled, so a flick in either direction leads to the other one and changes
        // the index.
        home.SendChangeFavorite([new() { idx = 0, charaid = 1, cardid = 100111001 }, new() { idx = 1, charaid = 2, cardid = 100111001 }]);
        title.Host.ExpectsErrors = true;
        home.homeTop!.UpdateMyChara();
        title.Tap("Base/Hide");
        // The strokes run from 0.3 to 0.1 and from 0.9 to 0.7 of the width, near both edges of the
        // screen. The whole stroke is repeated until the index has changed.
        foreach (float middle in new[] { 0.2f, 0.8f })
        {
            int before = home.favoriteIndex;
            Until(title, () =>
            {
                float y = Screen.Height * 0.6f;
                title.Host.Press(Screen.Width * (middle + 0.1f), y);
                title.Host.Step();
                title.Host.Move(Screen.Width * (middle - 0.1f), y);
                title.Host.Step();
                title.Host.Release(Screen.Width * (middle - 0.1f), y);
                title.Host.Step(2);
                return home.favoriteIndex != before;
            });
        }
    }

    [Fact]
    public void AFigureIsSeenThatIsAskedForAgainWhenItComes()
    {
        using var title = GoHome();
        var navigator = HomeManager.instance.navigator!;
        bool isThere = false;
        // The second request is made from within the callback of the first and asks for the same
        // figure. The opacity is looked at ten frames after the second callback, not in it.
        Ask(() => Ask(() => isThere = true));
        Until(title, () => isThere);
        title.Host.Step(10);
        Assert.Equal(1f, navigator.SceneObject.GetInChildren<Actor>()!.cmp_Actor!.Alpha);

        void Ask(Action callback) => navigator.SetCharaInfo(1, 0, 1000101, false, false, callback);
    }

    [Fact]
    public void TheWordsOfAPairPointAtWhoSpeaks()
    {
        using var title = GoHome(5000101, 1000101, 2000101);
        var home = HomeManager.instance;
        var tail = (RectTransform)home.homeTop!.Transform.Find("Words/Bubble/Tail")!;
        Until(title, () => home.charaPortrait2dReactionData.isLoaded && home.navigator is { isLoading: false }
            && home.prevReaction.text.Length > 0);
        home.charaPortrait2dReactionData.reactionList.Clear();
        // The eighth column names the speaker, counted from 1, while PlayPortrait2d below counts
        // from 0.
        home.charaPortrait2dReactionData.Read("PORTRAIT2D_HEAD_CP1,First,,,0,0,,1\nPORTRAIT2D_SUB_HEAD_CP1,Second,,,0,0,,2\n");
        float[] places = [0f, 0f];
        for (int speaker = 0; speaker < 2; speaker++)
        {
            // Each line is played and the tail's place noted at once. The second speaker's place
            // must lie 150 to 250 to the right of the first one's.
            home.homeTop.PlayPortrait2d(speaker, (int)Navigator.PartType.HEAD);
            places[speaker] = tail.AnchoredPosition.X;
        }

        Assert.Equal("Second", home.prevReaction.text);
        Assert.InRange(places[1] - places[0], 150f, 250f);
    }

    /// <summary>Models load beside the frames, however long the machine takes for that.</summary>
    private static void Until(Title.Title title, Func<bool> isSo)
    {
        // The condition is asked before every frame, so one that also touches or flicks does so
        // again each time and has to bear repetition. The short sleep leaves time to the loading,
        // and after 30 seconds of real time the test fails instead of hanging.
        for (var limit = Stopwatch.StartNew(); !isSo(); Thread.Sleep(1))
        {
            Assert.True(limit.Elapsed.TotalSeconds < 30);
            title.Host.Step();
        }
    }

    /// <param name="costumes">Those of the player. Who wears the first one is at home.</param>
    private static Title.Title GoHome(params int[] costumes)
    {
        if (costumes.Length == 0)
            costumes = [1000101, 2000101];
        var title = new Title.Title(false);
        // These settings go in after the title has been created and before it is opened, so that
        // the new player is made from them.
        OfflineSettings.instance.playerData.costumes = costumes;
        OfflineSettings.instance.playerData.favorites = [costumes[0]];
        var assets = UserManager.instance.SceneObject.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        EncryptedPrefs.SetIsAgreed(true);
        title.Open();
        title.TapMiddle();
        title.Tap("Sheet/Line/Input");
        title.Host.Type("Mika");
        title.Rest();
        title.Tap("Sheet/OK");
        title.Tap("Sheet/OK");
        return title;
    }
}
