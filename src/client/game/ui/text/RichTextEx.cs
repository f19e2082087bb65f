using System;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Lets every rich text have readings over its characters, words with an explanation, and lowered characters.</summary>
public static class RichTextEx
{
    private static readonly List<IAdditionInfo> additions = new();
    private static TextEx? lastBuilt;

    /// <summary>Once, when the program starts.</summary>
    public static void Init()
    {
        TextEx.onRichTextProcess = OnRichTextProcess;
        TextEx.parseRichText = static text => TextParser.ParseRichText(text, null);
        TipsArea.OnClickTips = OnClickTips;
    }

    public static bool OnRichTextProcess(TextEx text, MeshBuilder mesh)
    {
        Tips.Prepare(text);
        additions.Clear();
        lastBuilt = text;
        string parsed = TextParser.ParseRichText(text, additions)!;
        text.PopulateMeshEx(parsed, mesh);
        if (text.passCount == 0)
            return true;
        foreach (var addition in additions)
        {
            LookUp(addition, parsed);
            addition.Process(text, mesh);
        }

        return true;
    }

    public static void OnClickTips(string tips)
    {
        if (FindTips(tips) is { } row)
            GameScreens.Current.Message("SystemScrollMessage", row.desc, null, tips);
    }

    /// <summary>What tags have added to the mesh of a text. To be asked by those who change that mesh.</summary>
    internal static ReadOnlySpan<IAdditionInfo> GetAdditions(TextEx text) =>
        ReferenceEquals(lastBuilt, text) ? System.Runtime.InteropServices.CollectionsMarshal.AsSpan(additions) : default;

    /// <summary>Tags without a text of their own take it from the tables.</summary>
    private static void LookUp(IAdditionInfo addition, string text)
    {
        switch (addition)
        {
            case Ruby { info.rubyString: "" } ruby:
                ruby.info.rubyString = RubyContainer.instance.Get(text.Substring(ruby.start, ruby.count))?.ruby;
                break;
            case Tips { info.tipsString: "" } tips when FindTips(text.Substring(tips.start, tips.count)) is { } row:
                tips.info.tipsString = row.key;
                break;
        }
    }

    private static TipsContainer.Item? FindTips(string key) => TipsContainer.instance != null ? TipsContainer.instance.Get(key) : null;
}
