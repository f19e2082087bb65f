/*
 * Runs single script commands with cells of text and checks what they read, which label they jump
 * to, or what they pass to a callback. The constructor builds the managers they look up on one
 * root object and makes the scripter the current one. Commands that branch go through Run, which
 * loads a script made of labels and returns the one at which the scripter then stands; the others
 * are executed directly with a Reader.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using proto;
using Skit;
using Xunit;

namespace Paperlight.Tests.Story.Script;

/// <summary>What the commands make of their arguments.</summary>
public sealed class CommandTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SkitScripter scripter;
    private readonly SceneObject root = new("root");

    public CommandTests()
    {
        root.Add<HomeManager>();
        root.Add<StoryManager>();
        SkitScripter.current = scripter = root.Add<SkitScripter>();
        // The tests execute the commands themselves, so the scripter must not run on by itself
        // while the host steps.
        scripter.Pause();
    }

    public void Dispose()
    {
        // The field is static and would otherwise keep the scripter after its host has gone.
        SkitScripter.current = null;
        host.Dispose();
    }

    [Theory]
    [InlineData(true, "1,2,0", "(1,2)")]
    [InlineData(true, "1,2,3", "1,2,3", "9")]
    [InlineData(true, "1,2,3", "1", "2", "3")]
    [InlineData(false, "1,0,0", "1", "b")]
    [InlineData(false, "0,0,0", "b", "2", "3")]
    [InlineData(false, "0,0,0")]
    public void ReadsVectorsFromOneCellOrThree(bool isWhole, string expected, params string[] cells)
    {
        // A cell with commas is a whole vector and leaves later cells alone, so the "9" is not
        // used; "(1,2)" gets 0 for Z. Without commas three cells are read up to the first that is
        // no number: "1", "b" fails but keeps the 1.
        Assert.Equal(isWhole, new Reader(cells).Pop(out Vector3 read));
        Assert.Equal(expected, $"{read.X},{read.Y},{read.Z}");
    }

    /// <summary>
    /// The cell is the left side and the program's version the right: "7.1" "&gt;" holds and
    /// "7.0.2" "&lt;=" does not. No sign means equal, and a shorter version is the smaller one, so
    /// "7" is below "7.0.1".
    /// </summary>
    [Theory]
    [InlineData("7.0.1", "", true)]
    [InlineData("7.1", ">", true)]
    [InlineData("7.0.1", ">", false)]
    [InlineData("7.0.1", ">=", true)]
    [InlineData("7.0.2", "<=", false)]
    [InlineData("7", "<", true)]
    public void ComparesAVersionWithTheProgram(string version, string how, bool isTrue) =>
        Assert.Equal(isTrue ? "[YES]" : "[NO]", Run(new IFAppVersionCmd(), version, how, "[YES]", "[NO]"));

    [Theory]
    [InlineData(0, 0, "[SAME]")]
    [InlineData(30, 40, "[UP]")]
    [InlineData(40, 30, "[DOWN]")]
    [InlineData(64, 64, "[TOP]")]
    public void KnowsHowTheLeagueWent(int start, int last, string expected)
    {
        // A start of 0 stands for no record at all, which counts as unchanged.
        if (start > 0)
            HomeManager.instance.arenaLeagueCeremonyInfos.Add(
                new EventArenaClassCeremonyInfo { start_class = (ArenaClassClass)start, last_class = (ArenaClassClass)last });
        // The labels are passed in a fixed order: same, down, up, top. Class 64 kept from start to
        // end goes to the last one and not to the first.
        Assert.Equal(expected, Run(new IFArenaLeagueResultCmd(), "[SAME]", "[DOWN]", "[UP]", "[TOP]"));
    }

    /// <summary>
    /// With the cells "0", "2" the command counts only among memories, and there it hides the menu;
    /// without them, or with "x", it counts and shows it.
    /// </summary>
    [Theory]
    [InlineData(false, true, true)]
    [InlineData(true, true, true, "x")]
    [InlineData(false, false, false, "0", "2")]
    [InlineData(true, true, false, "0", "2")]
    public void TheMenuIsShownWhereItsMaskSays(bool isMemories, bool counts, bool shows, params string[] cells)
    {
        StoryManager.instance.isMemories = isMemories;
        (bool Counts, bool Shows) told = default;
        new UIControlCmd((isMeant, isShown) => told = (isMeant, isShown)).Exec(new Reader(cells));
        Assert.Equal((counts, shows), told);
    }

    /// <summary>A second shake begins while the first one has the figure out of its place.</summary>
    [Fact]
    public void WhateverWasShakenStandsWhereItStood()
    {
        root.Transform.Position = new Vector3(5f, 0f, 0f);
        var shake = new ShakeCmd("it", root.Transform);
        shake.Exec(new Reader(["10,0,0", "5,0,0", "1"]));
        host.Step(2);
        Assert.True(shake.Update());
        // Makes sure that the second shake really begins out of place; otherwise the test would
        // prove nothing.
        Assert.NotEqual(5f, root.Transform.Position.X);

        // Must go back to 5, where the first shake began, and not to the place where the figure is
        // at this moment.
        shake.Exec(new Reader(["10,0,0", "3,0,0", "0.2"]));
        // Stops after 60 frames at the latest, so a shake that does not end fails the check below
        // instead of hanging.
        for (int i = 0; i < 60 && shake.Update(); i++)
            host.Step();
        Assert.Equal(5f, root.Transform.Position.X);
    }

    /// <summary>
    /// The names begin at the second cell. If those cells are missing or all empty the names are
    /// null; if one is filled, the empty ones keep their places, so "", "suzu" becomes "|suzu".
    /// </summary>
    [Theory]
    [InlineData("1 null", "1")]
    [InlineData("1 null", "1", "", "")]
    [InlineData("1 |suzu", "1", "", "suzu")]
    public void ALineOfDialogueNamesWhoStandsInTheLight(string expected, params string[] cells)
    {
        string told = "";
        TalkCmd.OnMessage = (key, names) => told = $"{key} {(names is null ? "null" : string.Join('|', names))}";
        new TalkCmd().Exec(new Reader(cells));
        // The handler is static and would otherwise go on receiving lines from other tests.
        TalkCmd.OnMessage = null;
        Assert.Equal(expected, told);
    }

    /// <summary>The label that a command goes on below.</summary>
    private string Run(ICommand command, params string[] cells)
    {
        // Holds the labels of both tests that branch, so each jump has a target.
        scripter.Play("[SAME]\n[DOWN]\n[UP]\n[YES]\n[NO]\n[TOP]");
        Assert.True(command.Exec(new Reader(cells)));
        return scripter.nowCommand;
    }
}
