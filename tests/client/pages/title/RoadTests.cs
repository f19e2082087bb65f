/*
 * Walks from the title screen to the first page of the game, with a local server running or
 * absent. Most tests pass Leave to the Title as a setup step, which writes the preferences an
 * earlier start would have left; then they open the title, tap, and compare the name of the page
 * reached. Server answers are altered through Set or Refusal, so the moment of that call decides
 * which request fails. The gate is already asked while the title opens, but the login only after a
 * tap, so a login failure can be set after Open.
 */
using System.Globalization;
using System.IO;
using Engine;
using LocalServer;
using Qel;
using Xunit;
using static Paperlight.OfflineManager;

namespace Paperlight.Tests.Pages.Title;

/// <summary>From a tap on the title to the first page of the game.</summary>
public sealed class RoadTests
{
    /// <summary>Each row is a start of the program after one that was cut short.</summary>
    [Theory]
    [InlineData(false, "", false, TransferStep.Agreed, "", "UserCreate", TransferStep.Complete, "-1")]
    [InlineData(false, "-1", true, TransferStep.DataHandover, "", "UserCreate", TransferStep.Complete, "-1")]
    [InlineData(false, "-1", true, TransferStep.DeleteAssetBundle, "", "UserCreate", TransferStep.Complete, "-1")]
    [InlineData(false, "-1", true, TransferStep.DLAssetBundle, "", "UserCreate", TransferStep.Complete, "-1")]
    [InlineData(false, "4711", false, TransferStep.Complete, "", "UserCreate", TransferStep.Complete, "4711")]
    [InlineData(false, "4711", false, TransferStep.DataHandover, "", "SystemYesNo", TransferStep.DataHandover, "4711")]
    [InlineData(true, "", false, TransferStep.Agreed, "gatein", "StartSelect", TransferStep.Agreed, "")]
    [InlineData(true, "-1", true, TransferStep.Agreed, "gatein login Connect2", "OfflineMigrate", TransferStep.Agreed, "4711")]
    [InlineData(true, "-1", true, TransferStep.DataHandover, "gatein login Connect2", "UserCreate", TransferStep.Complete, "4711")]
    [InlineData(true, "4711", false, TransferStep.Agreed, "gatein login Connect2", "OfflineMigrate", TransferStep.Agreed, "4711")]
    [InlineData(true, "12", false, TransferStep.Complete, "gatein login Connect2", "OfflineMigrate", TransferStep.Agreed, "4711")]
    [InlineData(true, "0", false, TransferStep.Complete, "gatein login Connect2", "OfflineMigrate", TransferStep.Agreed, "4711")]
    public void AStartGoesOnWhereTheLastOneEnded(
        bool serviceRuns, string id, bool isOffline, TransferStep step, string calls, string page, TransferStep stored, string storedId)
    {
        // Without a server, a player without an id gets "-1" and goes on to UserCreate with the
        // transfer complete. With one, the login stores 4711 even where "12" or "0" was left, and
        // a step of Complete falls back to Agreed. An interrupted DataHandover for 4711 cannot go
        // on without the server, so the step is kept and a question is shown.
        using var title = new Title(serviceRuns, () => Leave(id, isOffline, step));
        title.Open();
        title.TapMiddle();
        // One tuple holds all four results, so a failing row shows the requests made as well as
        // the page.
        Assert.Equal((calls, page, stored, storedId),
            (title.Calls, title.Page, (TransferStep)Preferences.GetInt(KEY_OFFLINE_STEPTRANSFER),
                Preferences.GetText(UserManager.USER_ID_KEY)));
    }

    [Fact]
    public void ANewPlayerAgreesTakesANameAndIsKnownFromThenOn()
    {
        // No setup step is given, so this start finds no agreement and no id.
        using var title = new Title(false);
        title.Open();
        title.TapMiddle();
        title.Tap("Box/Body/Buttons/No");
        // Refusing leads back to the title and stores nothing, so the next tap has to ask again.
        Assert.Equal(("TitleTop", false), (title.Page, EncryptedPrefs.GetIsAgreed()));

        title.TapMiddle();
        title.Tap("Box/Body/Buttons/Yes");
        title.Tap("Sheet/OK");
        Assert.Equal("UserCreate", title.Page);

        title.Tap("Sheet/Line/Input");
        // The emoji is dropped and the rest cut to ten characters, blanks included, which leaves
        // "Mika of th".
        title.Host.Type("Mi😀ka of the Hills");
        title.Rest();
        title.Tap("Sheet/OK");
        Assert.Equal(("GraphicSetting", "Mika of th"), (title.Page, UserManager.instance.username));

        title.Tap("Sheet/Choices/Medium");
        title.Tap("Sheet/OK");
        Assert.Equal("HomeTop", title.Page);

        // After the restart a single tap must reach HomeTop, with no question about agreement,
        // name or graphics. The options are loaded explicitly before the quality is compared;
        // Medium is stored as 1.
        title.Restart();
        GlobalSettings.instance.LoadOption();
        title.TapMiddle();
        Assert.Equal(("HomeTop", "Mika of th", 1),
            (title.Page, UserManager.instance.username, GlobalSettings.instance.option.ingameQuality));
    }

    [Fact]
    public void AFullDiskKeepsNobodyFromPlaying()
    {
        using var title = new Title(false, () => Leave("-1", true, TransferStep.Complete));
        title.Host.ExpectsErrors = true;
        title.Open();
        title.TapMiddle();
        title.Tap("Sheet/Line/Input");
        title.Host.Type("Mika");
        title.Rest();
        // Set only now, so that the start up to the name page works and the first failure comes
        // with the name. The hook is not removed, so saving keeps failing to the end of the test.
        OfflineManager.instance.saves.BeforeStep = static () => throw new IOException("full", 28);
        title.Tap("Sheet/OK");
        Assert.Equal("SaveError", title.Page);
        // No declines another try at saving and brings up a second question; Yes there goes on
        // without a save. The name then lives only in memory, which is where the last line reads
        // it.
        title.Tap("Box/Body/Buttons/No");
        Assert.Equal("SystemTopYesNo", title.Page);
        title.Tap("Box/Body/Buttons/Yes");
        title.Tap("Sheet/OK");
        Assert.Equal(("HomeTop", "Mika"), (title.Page, UserManager.instance.username));
    }

    /// <summary>Their records were copied, and then a download was cut off or the files were to be mended.</summary>
    [Fact]
    public void APlayerWithASaveIsNeverAskedToStartAnew()
    {
        using var title = new Title(false, () => Leave("4711", false, TransferStep.DLAssetBundle));
        // This save is what sets the case apart from the rows with DLAssetBundle above, which have
        // none and end at UserCreate. It has to be written before the title opens.
        OfflineManager.instance.SaveUserData(UserData.SaveTests.Copy(4711, "Mio", 1));
        title.Open();
        title.TapMiddle();
        Assert.Equal(("HomeTop", "Mio"), (title.Page, UserManager.instance.username));
    }

    [Fact]
    public void FilesThatAreNotToBeMendedAreLeftAlone()
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.Complete));
        title.Open();
        title.Tap("Title/Menu");
        title.Tap("Sheet/Tabs/Help");
        // Added before Repair is tapped, so that a download manager exists when the repair page
        // opens.
        UserManager.instance.SceneObject.Add<DownloadManager>();
        title.Tap("Sheet/Help/Repair");
        Assert.Equal("DownloadRepair", title.Page);
        title.Tap("Box/Body/Buttons/No");
        // Opening the question must not touch the transfer step; it is still Complete after No.
        Assert.Equal(("TitleMenu", TransferStep.Complete), (title.Page, OfflineManager.instance.stepTransfer));
    }

    /// <summary>The menu can be used during maintenance; the game cannot.</summary>
    [Theory]
    [InlineData(SvErr.Maintenance, "Maintenance", "TitleMenu")]
    [InlineData(SvErr.MaintenanceKestra, "Maintenance", "TitleMenu")]
    [InlineData(SvErr.Ban, "SystemScrollMessage", "SystemScrollMessage")]
    [InlineData(SvErr.ClUpdate, "SystemYesNo", "SystemYesNo")]
    [InlineData(SvErr.Php500KestraSessionNotAccount, "SystemScrollMessage", "SystemScrollMessage")]
    [InlineData(SvErr.LoginPassword, "SystemScrollMessage", "SystemScrollMessage")]
    public void EveryRefusalIsTold(SvErr refusal, string start, string menu)
    {
        foreach (var (part, page) in new[] { ("Title/Start", start), ("Title/Menu", menu) })
        {
            // Each way in gets a title of its own, disposed at the end of its round, so that the
            // message from Start cannot affect the result for Menu.
            using var title = new Title(true, () => Leave("4711", false, TransferStep.Complete));
            title.Server!.Accounts.Refusal = refusal;
            title.Open();
            title.Tap(part);
            // The part stands on both sides only so that a failure names the button that was
            // tapped.
            Assert.Equal((part, page), (part, title.Page));
        }
    }

    [Fact]
    public void APlayerWhoseDataCannotBeFetchedIsAskedForItAgain()
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.DataHandover));
        // The gate and the login answer as usual; only the request for the player's data fails.
        title.Server!.Set("GetOfflineUserInfo", Way.Warning);
        title.Open();
        title.TapMiddle();
        Assert.StartsWith("System", title.Page);
        // The step must stay at DataHandover, because a later start reads it to know that the data
        // is still missing.
        Assert.Equal(TransferStep.DataHandover, OfflineManager.instance.stepTransfer);
    }

    /// <summary>The page that links lies in the browser; the game goes on when the player says that they are done there.</summary>
    [Theory]
    [InlineData(true, "RefundNotice")]
    [InlineData(false, "StartSelect")]
    public void WhoHasPlayedGoesOnWithTheirLinkOrChoosesAgain(bool links, string page)
    {
        // Only the agreement is stored, without an id, so the tap leads to the choice that offers
        // Takeover.
        using var title = new Title(true, () => EncryptedPrefs.SetIsAgreed(true));
        title.Server!.Accounts.UsesLink = true;
        // Stands in for the browser. Changing the path to "/linked?" completes the link, while
        // returning the address unchanged is a player who closes the page without linking.
        title.Browse(address => links ? address.Replace("/link?", "/linked?") : address);
        title.Open();
        title.TapMiddle();
        title.Tap("Box/Body/Buttons/Takeover");
        Assert.Equal("SystemBrowser", title.Page);
        title.Tap("Sheet/Body/Close");
        // A message may come before the final page, so it is confirmed only if it is there.
        if (title.Page == "SystemMessage")
            title.Tap("Box/Body/Buttons/OK");
        Assert.Equal(page, title.Page);
    }

    /// <summary>The title can be used again after each failure, and what the player wants is tried anew.</summary>
    [Theory]
    [InlineData("gatein", Way.Lost, "SystemTopYesNo")]
    [InlineData("gatein", Way.Silence, "SystemTopYesNo")]
    [InlineData("gatein", Way.Broken, "SystemScrollMessage")]
    [InlineData("gatein", Way.Warning, "SystemScrollMessage")]
    [InlineData("gatein", Way.Null, "SystemScrollMessage")]
    [InlineData("gatein", Way.Hotel, "SystemScrollMessage")]
    [InlineData("gatein", Way.HotelForbidden, "SystemScrollMessage")]
    [InlineData("session", Way.Lost, "SystemTopYesNo")]
    [InlineData("session", Way.Silence, "SystemTopYesNo")]
    [InlineData("session", Way.Broken, "SystemScrollMessage")]
    [InlineData("session", Way.Null, "SystemScrollMessage")]
    public void WhereTheGateStaysShutThePlayerHearsOfItOnceAndCanTryAgain(string call, Way way, string message)
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.Agreed));
        title.Server!.Accounts.UsesLink = true;
        title.Server.Set(call, way);
        // The silent case ends only through the timeout, so 0.2 keeps the test short. The other
        // cases get 30, so that a slow run is not mistaken for silence.
        HttpClient.instance.timeoutTime = way == Way.Silence ? 0.2f : 30f;
        title.Open();
        // The first message comes from opening alone, before anything is tapped.
        AssertTold();
        title.TapMiddle();
        // The second tap falls while the message from the first may be open. It must not add
        // another, because AssertTold closes one message and then expects the title.
        title.TapMiddle();
        AssertTold();

        // With the server answering again, one tap must be enough, without a restart.
        title.Server.Set(call, Way.Normal);
        title.TapMiddle();
        Assert.Equal("OfflineMigrate", title.Page);

        // Checks the message and closes it, which leaves the title ready for the next tap. The
        // question with two choices is closed with No, since its Yes would try again; the
        // scrolling message is closed with its Yes button.
        void AssertTold()
        {
            Assert.Equal(message, title.Page);
            title.Tap(message == "SystemTopYesNo" ? "Box/Body/Buttons/No" : "Box/Body/Buttons/Yes");
            Assert.Equal("TitleTop", title.Page);
        }
    }

    [Fact]
    public void ALoginThatNobodyAnswersIsTriedAgainWhenThePlayerSaysSo()
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.Agreed));
        title.Open();
        // Set after Open, so the gate is passed and only the login gets no answer.
        title.Server!.Set("login", Way.Lost);
        title.TapMiddle();
        title.Server.Set("login", Way.Normal);
        // Yes repeats the login itself, so the title is not tapped again. The server must answer
        // normally before this tap.
        title.Tap("Box/Body/Buttons/Yes");
        Assert.Equal("OfflineMigrate", title.Page);
    }

    [Theory]
    [InlineData(Way.Null)]
    [InlineData(Way.Empty)]
    [InlineData(Way.Blank)]
    [InlineData(Way.Half)]
    [InlineData(Way.Broken)]
    [InlineData(Way.HotelLogin)]
    public void ALoginWithoutAProperAnswerIsToldOnceAndCanBeTriedAgain(Way way)
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.Agreed));
        title.Open();
        title.Server!.Set("login", way);
        title.TapMiddle();
        Assert.Equal("SystemScrollMessage", title.Page);
        // Unlike the question after a lost login, Yes only closes this message. The player is back
        // at the title and has to tap it for another try.
        title.Tap("Box/Body/Buttons/Yes");
        Assert.Equal("TitleTop", title.Page);
        title.Server.Set("login", Way.Normal);
        title.TapMiddle();
        Assert.Equal("OfflineMigrate", title.Page);
    }

    /// <summary>What needs no server can be used there.</summary>
    [Fact]
    public void TheMenuOpensWhenTheServerIsGone()
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.Complete));
        title.Open();
        title.Server!.Set("login", Way.Lost);
        title.Tap("Title/Menu");
        // Declining another try at the login must still open the menu, and not lead back to the
        // title.
        title.Tap("Box/Body/Buttons/No");
        Assert.Equal("TitleMenu", title.Page);
    }

    [Fact]
    public void TheDetailsOfARefundLeadBackToTheMenu()
    {
        using var title = new Title(true, () => Leave("4711", false, TransferStep.Complete));
        title.Open();
        title.Tap("Title/Menu");
        title.Tap("Sheet/Tabs/Refunds");
        title.Tap("Sheet/Refunds/Details");
        Assert.Equal("RefundPayPoint", title.Page);
        title.Tap("Box/Body/Buttons/Back");
        Assert.Equal("TitleMenu", title.Page);
    }

    /// <summary>
    /// Writes the preferences that an earlier start would have left, and therefore has to run
    /// before the title opens. The agreement is always set; a test of a player who has not agreed
    /// must do without this method.
    /// </summary>
    private static void Leave(string id, bool isOffline, TransferStep step)
    {
        EncryptedPrefs.SetIsAgreed(true);
        // An empty id writes no entry at all, which is how a player without an id is set up.
        if (id.Length > 0)
            Preferences.Set(UserManager.USER_ID_KEY, id);
        Preferences.Set(KEY_OFFLINE_USER, isOffline ? 1 : 0);
        Preferences.Set(KEY_OFFLINE_STEPTRANSFER, (int)step);
        // Marks the refund notice as seen just now, so that it does not come between the tap and
        // the page a test expects. The linking test does without this method and does arrive at
        // RefundNotice. The invariant culture keeps the stored number independent of the machine's
        // language.
        Preferences.Set("RefundNotice_Today", UnixTime.Now.ToString(CultureInfo.InvariantCulture));
    }
}
