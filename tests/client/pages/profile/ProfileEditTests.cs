/*
 * Tests the dialogs that change a player's name, comment and title, and what the profile pages
 * show. The constructor prepares offline user data with the name Mika and the comment Hello, the
 * values expected wherever a change is refused. The typing tests open a dialog above MenuTop, fill
 * its field and confirm; an accepted change closes the dialog, so MenuTop is last in the hierarchy
 * again. A throwing BeforeStep on the saves plays the part of a full disk.
 */
using System;
using System.IO;
using Engine;
using Engine.Tests;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.Shell;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Profile;

/// <summary>Another name and another comment, typed into the dialogs that are shipped.</summary>
public sealed class ProfileEditTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;

    public ProfileEditTests()
    {
        stage = new PageStage(screens);
        Text.DefaultFont = SampleFont.Load();
        stage.Root.Add<OfflineSettings>();
        // The user data is initialised first, since the two saves below write into it.
        stage.Root.Add<OfflineManager>().InitializeUserData();
        OfflineManager.instance.SaveUserName("Mika");
        OfflineManager.instance.SaveUserComment("Hello");
    }

    private static OfflineManager Offline => OfflineManager.instance;

    /// <summary>
    /// The cast holds only while an edit dialog is on top, so read this before the dialog closes.
    /// </summary>
    private ProfileEditBase Page => (ProfileEditBase)stage.Main.topPage!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("ProfileUserNameEdit", 0, 0)]
    [InlineData("ProfileUserNameEdit", 1, 1)]
    [InlineData("ProfileUserNameEdit", 11, 10)]
    [InlineData("ProfileUserCommentEdit", 0, 0)]
    [InlineData("ProfileUserCommentEdit", 61, 60)]
    public void TheFieldTakesAsManyLettersAsCount(string page, int typed, int kept)
    {
        // A name keeps 10 letters and a comment 60, so 11 typed letters are stored as 10. With
        // nothing typed, the tap on the button has no effect: the dialog stays open and the old
        // text remains.
        Open(page);
        Type(new string('x', typed));
        bool isTaken = kept > 0;
        stage.Tap(Page.changeButton.Transform);
        Assert.Equal(isTaken ? "MenuTop" : page, stage.Main.hierarchy.last!.name);
        bool isName = page == "ProfileUserNameEdit";
        Assert.Equal(isTaken ? new string('x', kept) : isName ? "Mika" : "Hello",
            isName ? UserManager.instance.username : UserManager.instance.userComment);
    }

    [Theory]
    [InlineData("   ", "   ", false)]
    [InlineData("a😀b", "ab", true)]
    [InlineData("twelve chars", "twelve cha", true)]
    public void WhatCannotBeKeptIsLeftOut(string typed, string left, bool isUsable)
    {
        // Three blanks stay in the field but leave the button disabled. The emoji is dropped from
        // between its neighbours, and "twelve chars" is cut after its tenth character, with the
        // blank counted.
        Open("ProfileUserNameEdit");
        Type(typed);
        Page.inputField.EndEdit();
        stage.Host.Step(2);
        Assert.Equal((left, isUsable), (Page.inputField.Text, Page.changeButton.Interactable));
    }

    [Theory]
    [InlineData("ProfileUserNameEdit")]
    [InlineData("ProfileUserCommentEdit")]
    public void TypingAndEnterAreEnough(string page)
    {
        Open(page);
        // The field is not tapped first, so typing works only if the dialog gives it the focus on
        // opening.
        stage.Host.Type("Kaede");
        stage.Host.Step(2);
        stage.Host.Tap(Key.Enter);
        stage.Settle();
        Assert.Equal("MenuTop", stage.Main.hierarchy.last!.name);
        // Looks at both values, so that one assertion serves both dialogs.
        Assert.Contains("Kaede", (string[])[UserManager.instance.username, UserManager.instance.userComment]);
    }

    [Fact]
    public void WhatTheDiskWillNotTakeStaysInTheField()
    {
        Open("ProfileUserNameEdit");
        Type("Kaede");
        stage.Host.ExpectsErrors = true;
        Offline.saves.BeforeStep = static () => throw new IOException("full");
        stage.Tap(Page.changeButton.Transform);
        Assert.Equal(("ProfileUserNameEdit", "SaveError"), (stage.Main.hierarchy.last!.name, PageStage.Names(stage.System)));
        // A failed save must leave the name in memory at Mika, while the typed text stays in the
        // field for another try.
        Assert.Equal(("Kaede", "Mika"), (Page.inputField.Text, UserManager.instance.username));
        // Saving has to work again before the error is answered, because [YES] repeats the save
        // with the text that is still in the field.
        Offline.saves.BeforeStep = null;
        stage.System.SendEvent("[YES]");
        stage.Settle();
        Assert.Equal(("MenuTop", "Kaede"), (stage.Main.hierarchy.last!.name, UserManager.instance.username));
    }

    [Theory]
    [InlineData(true, "MenuTop", 10012001)]
    [InlineData(false, "MenuTop ProfileUserTitleChange", 10001001)]
    public void AnotherTitleIsWornOnceItIsStored(bool isWritable, string pages, int worn)
    {
        using var tables = new TableSet().Add("usertitle.csv", "key,title", "10001001,New", "10012001,Old")
            .Add("usertitlelookup.csv", "key,contentType");
        PlayerData.Store!.user_user_title.SetList([new() { user_titleid = 10001001 }, new() { user_titleid = 10012001 }]);
        // Stored while saving still works, so 10001001 is the title that remains when the change
        // below fails.
        Offline.SaveUserTitle(10001001);
        stage.Root.Add<AssetLoadManager>();
        stage.Root.Add<ProfileManager>();
        // The cut-out letters of tournaments are no files.
        stage.Host.ExpectsErrors = true;
        Offline.saves.BeforeStep = isWritable ? null : static () => throw new IOException("full");
        stage.Open(stage.Main, "MenuTop");
        var ev = (PageEvent?)PageEvent.Get(null, "ToChange", 10012001);
        stage.Main.Change("ProfileUserTitleChange", ev);
        // Released only after Change has been given the event.
        PageEvent.Release(ref ev);
        stage.Settle();
        stage.Tap(stage.Main.topPage!.Transform.Find("Box/Body/Buttons/Yes")!);
        Assert.Equal((pages, worn), (PageStage.Names(stage.Main), UserManager.instance.userTitle));
    }

    /// <summary>Whoever comes back from elsewhere finds the list without the profile that had opened it.</summary>
    [Fact]
    public void TheTitlesAreSeenWithoutTheProfileBelowThem()
    {
        using var tables = new TableSet().Add("usertitle.csv", "key,title", "10001001,New", "10012001,Old")
            .Add("usertitlelookup.csv", "key,contentType");
        PlayerData.Store!.user_user_title.SetList([new() { user_titleid = 10001001 }, new() { user_titleid = 10012001 }]);
        stage.Root.Add<AssetLoadManager>();
        // The cut-out letters of tournaments are no files.
        stage.Host.ExpectsErrors = true;
        Open("ProfileUserTitle");
        Assert.Equal("2", ((ProfileUserTitle)stage.Main.topPage!).txt_Num.Content);
    }

    /// <summary>No number that a server would have given, no zeros in front, and no list of tournaments that others were in.</summary>
    [Fact]
    public void ANewPlayersProfileShowsWhatThereIs()
    {
        using var tables = new TableSet().Add("usertitle.csv", "key,title").Add("usertitlelookup.csv", "key,contentType")
            .Add("arenaclass.csv", "key,className");
        stage.Root.Add<AssetLoadManager>();
        stage.Host.ExpectsErrors = true;
        // Two rankings are present, yet the history opened below must show its notice for an empty
        // list.
        Offline.userProfile!.play_arena_class_tournament_rankings = [new() { id = 1 }, new() { id = 2 }];
        PlayerData.Store!.user_status!.rank = 7;
        Open("ProfileTop");
        var profile = (ProfileTop)stage.Main.topPage!;
        profile.ChangeDisplay(ProfileBase.Display.ArenaLeagueHistory);
        // Rank 7 is shown as "7", without padding.
        Assert.Equal(("7", false, true),
            (profile.txt_UserLevel.Content, profile.go_UserID!.Active, profile.go_renaLeagueHistoryEmpty!.Active));
    }

    private void Open(string page) => stage.Open(stage.Main, "MenuTop", page);

    private void Type(string text)
    {
        // Removes the text that the dialog opened with, so that the field holds only what is
        // typed. The tap gives it the focus, and the two steps let the typed keys arrive before
        // the caller goes on.
        Page.inputField.Text = "";
        stage.Tap(Page.inputField.Transform);
        stage.Host.Type(text);
        stage.Host.Step(2);
    }
}
