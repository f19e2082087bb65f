using System;
using System.IO;
using Engine;
using Engine.Tests;
using Paperlight.Tests.MasterData;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.Profile;

/// <summary>Another name and another comment, typed into the dialogs that are shipped.</summary>
public sealed class ProfileEditTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly Stage stage;

    public ProfileEditTests()
    {
        stage = new Stage(screens);
        Text.DefaultFont = SampleFont.Load();
        stage.Root.Add<OfflineSettings>();
        stage.Root.Add<OfflineManager>().InitializeUserData();
        OfflineManager.instance.SaveUserName("Mika");
        OfflineManager.instance.SaveUserComment("Hello");
    }

    private static OfflineManager Offline => OfflineManager.instance;

    private ProfileEditBase Page => (ProfileEditBase)stage.Main.topPage!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("ProfileUserNameEdit", 0, false)]
    [InlineData("ProfileUserNameEdit", 1, true)]
    [InlineData("ProfileUserNameEdit", 10, true)]
    [InlineData("ProfileUserNameEdit", 11, false)]
    [InlineData("ProfileUserCommentEdit", 0, false)]
    [InlineData("ProfileUserCommentEdit", 60, true)]
    [InlineData("ProfileUserCommentEdit", 61, false)]
    public void OnlyATextOfTheRightLengthIsTaken(string page, int letters, bool isTaken)
    {
        Open(page);
        Type(new string('x', letters));
        stage.Tap(Page.changeButton.Transform);
        Assert.Equal(isTaken ? "MenuTop" : page, stage.Main.hierarchy.last!.name);
        bool isName = page == "ProfileUserNameEdit";
        Assert.Equal(isTaken ? new string('x', letters) : isName ? "Mika" : "Hello", isName ? UserManager.instance.username : UserManager.instance.userComment);
    }

    /// <summary>One that is too long is cut, and can be taken once the player has seen that.</summary>
    [Theory]
    [InlineData("   ", "   ", false)]
    [InlineData("a😀b", "ab", true)]
    [InlineData("twelve chars", "twelve cha", true)]
    public void WhatCannotBeKeptIsLeftOut(string typed, string left, bool isUsable)
    {
        Open("ProfileUserNameEdit");
        Type(typed);
        Page.inputField.EndEdit();
        stage.Host.Step(2);
        Assert.Equal((left, isUsable), (Page.inputField.Text, Page.changeButton.Interactable));
    }

    [Fact]
    public void WhatTheDiskWillNotTakeStaysInTheField()
    {
        Open("ProfileUserNameEdit");
        Type("Kaede");
        stage.Host.ExpectsErrors = true;
        Offline.saves.BeforeStep = static () => throw new IOException("full");
        stage.Tap(Page.changeButton.Transform);
        Assert.Equal(("ProfileUserNameEdit", "SaveError"), (stage.Main.hierarchy.last!.name, Stage.Names(stage.System)));
        Assert.Equal(("Kaede", "Mika"), (Page.inputField.Text, UserManager.instance.username));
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
        using var tables = new TableSet().Add("usertitle.csv", "key,title", "10001001,New", "10012001,Old").Add("usertitlelookup.csv", "key,contentType");
        PlayerData.Store!.user_user_title.SetList([new() { user_titleid = 10001001 }, new() { user_titleid = 10012001 }]);
        Offline.SaveUserTitle(10001001);
        stage.Root.Add<AssetLoadManager>();
        stage.Root.Add<ProfileManager>();
        // The cut-out letters of tournaments are no files.
        stage.Host.ExpectsErrors = true;
        Offline.saves.BeforeStep = isWritable ? null : static () => throw new IOException("full");
        stage.Open(stage.Main, "MenuTop");
        var ev = (PageEvent?)PageEvent.Get(null, "ToChange", 10012001);
        stage.Main.Change("ProfileUserTitleChange", ev);
        PageEvent.Release(ref ev);
        stage.Settle();
        stage.Tap(stage.Main.topPage!.Transform.Find("Box/Body/Buttons/Yes")!);
        Assert.Equal((pages, worn), (Stage.Names(stage.Main), UserManager.instance.userTitle));
    }

    private void Open(string page) => stage.Open(stage.Main, "MenuTop", page);

    private void Type(string text)
    {
        Page.inputField.Text = "";
        stage.Tap(Page.inputField.Transform);
        stage.Host.Type(text);
        stage.Host.Step(2);
    }
}
