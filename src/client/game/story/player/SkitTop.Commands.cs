using System;
using System.Numerics;
using Quarn;
using Skit;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The words of scripts that are about the page itself.</summary>
public partial class SkitTop
{
    private const int OwnSortID = 10;

    /// <summary>Where the button that skips leads; empty for the end of the script.</summary>
    private string SkipLabel = "";

    private void AddWords(SkitScripter scripter)
    {
        scripter.AddCommand(layers.CreateShake());
        scripter.AddCommand(new EffectCmd("screen", RectTransform, Vector2.Zero));
        scripter.AddCommand(new UIControlCmd(menu.Control));
        scripter.AddCommand(new UIShowNextBtnCmd(show => Show(go_NextBtn, show)));
        scripter.AddCommand(new UIShowMsgDialogCmd());
        scripter.AddCommand(new UITouchCmd());
        scripter.AddCommand(new IFAppVersionCmd());
        scripter.AddCommand(new IFPageCmd());
        scripter.AddCommand(new IFInGameCmd());
        scripter.AddCommand(new IFWinCmd());
        scripter.AddCommand(new IFMultiSeriesCmd());
        scripter.AddCommand(new IFMemoriesCmd());
        Add("front_fader", BringForward);
        Add("label", static (page, reader) =>
        {
            // Scripts are read with "control" in place of "skip".
            if (reader.current == "control")
                page.SkipLabel = reader.current;
            return true;
        });
        scripter.AddCommand(new DummyCmd("overlay"));
        Add("free", static (page, reader) =>
        {
            reader.Pop(out int on);
            page.EnableInput(on > 0);
            return true;
        });
        scripter.AddCommand(new TutorialNextCmd());
        scripter.AddCommand(new TutorialDownloadCmd());
        scripter.AddCommand(new TutorialUpdateDeckCmd());

        boards.AddWords(scripter);

        void Add(string word, Func<SkitTop, Reader, bool> exec) =>
            scripter.AddCommand(new FuncCmd(word, reader => exec(this, reader), static () => false));
    }

    /// <summary>"front_fader,1|2": lays the page over what is otherwise in front of it; without a number back to its place.</summary>
    private static bool BringForward(SkitTop page, Reader reader)
    {
        reader.Pop(out int mode);
        int sortID = mode switch { 1 => 17, 2 => 19, _ => OwnSortID };
        if (page.hierarchyData is not { canvasItem: { isValid: true } own })
            return false;
        page.layers.BringForward(own, sortID);
        return true;
    }
}
