using System;
using System.Linq;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

/// <summary>An icon that is asked for pictures of the game faster than they come.</summary>
public sealed class IconTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject root = new("Game");
    private readonly NotedIcon icon;

    public IconTests()
    {
        root.Add<InstantiateManager>();
        var assets = root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        host.StepUntil(() => !assets.isLoading);
        icon = new SceneObject("Icon", root.Transform).Add<NotedIcon>();
    }

    public void Dispose()
    {
        EngineObject.DestroyNow(root);
        host.Dispose();
    }

    /// <summary>
    /// Letters ask for pictures: a and b are there, x is not. "-" wants none any more, "." waits for all answers. A capital is the answer
    /// to its letter, with the sprite that the icon holds then; who asked for the same picture earlier hears of it as well.
    /// </summary>
    [Theory]
    [InlineData("a.b.", "A:a B:b", "b")]
    [InlineData("ab.", "B:b", "b")]
    [InlineData("aba.", "A:a A:a", "a")]
    [InlineData("aa.", "A: A:a", "a")]
    [InlineData("a.a", "A:a A:a", "a")]
    [InlineData("a-.", "", "")]
    [InlineData("a-a.", "A:a A:a", "a")]
    [InlineData("a.x.", "A:a X:", "")]
    [InlineData("a.b.a", "A:a B:b A:a", "a")]
    [InlineData("a.ba.", "A:a A:a", "a")]
    public void OnlyThePictureAskedForLastIsShown(string script, string answers, string shown)
    {
        host.ExpectsErrors = script.Contains('x');
        string log = "";
        foreach (char step in script)
        {
            if (step == '.')
                WaitForIcon();
            else if (step == '-')
                icon.ClearLoadingIconPath();
            else
                icon.Load(PathOf(step), true, () => log += $" {char.ToUpperInvariant(step)}:{Shown()}");
        }

        Assert.Equal((answers, shown), (log.Trim(), Shown()));
        Assert.Equal(answers.Count(char.IsUpper), icon.Answers);
    }

    /// <summary>The letters are numbers of items; there is none with that of x.</summary>
    private static AssetPath PathOf(char letter) => LoadSupportUtility.GetItemIconAssetPath(letter == 'x' ? 999 : letter - 'a' + 1);

    private string Shown() => icon.iconSprite is { } sprite ? $"{(char)(sprite.Name[^1] - '1' + 'a')}" : "";

    private void WaitForIcon()
    {
        var waiting = icon.Wait();
        host.StepUntil(() => waiting.IsDone);
    }

    private sealed class NotedIcon : IconBase
    {
        public int Answers { get; private set; }

        public override void OnLoadComplete() => Answers++;
    }
}
