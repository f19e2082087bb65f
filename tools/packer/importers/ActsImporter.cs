using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>Controllers made from tables of acts, with a clip for every place that characters fill with their own.</summary>
internal sealed class ActsImporter : IImporter
{
    private static readonly AssetName controller = new("", nameof(AnimationController));

    public IReadOnlyList<string> Endings => [ActsTable.Extension];

    /// <summary>
    /// Errors go into a list that is dropped here, because Import reads the same table again and
    /// notes them in its context.
    /// </summary>
    public IEnumerable<AssetName> Announce(Source source, Content content) =>
        [controller, .. ActsTable.Read(source.File, new SourceErrors()).Where(static act => act.Clip is null).Select(Slot)];

    public void Import(Source source, ImportContext context)
    {
        var acts = ActsTable.Read(source.File, context.Errors);
        foreach (var act in acts)
        {
            // An open act gets a clip of its own with the length argument 1; it loops only when
            // the table says so, as a missing Loops compares unequal to true. The suffix begins
            // with a slash, which is cut off for the name given to Build.
            if (act.Clip is null)
                context.Add(Slot(act), new ClipBuilder(1f, act.Loops == true).Build(Slot(act).Suffix[1..]));
        }

        // Runs over every act before anything is decided, so that one run reports all bad lines.
        foreach (var act in acts)
            Check(act, source, context);
        if (!context.Errors.Any)
            context.AddTemplate(controller, new TemplateSource(source.File, Write(acts, source)));
    }

    private static AssetName Slot(Act act) => new("/" + ActsTable.SlotOf(act.State), nameof(AnimationClip));

    /// <summary>A clip is named by its path, or by its name alone when it lies beside the table.</summary>
    private static string PathOf(Act act, Source source)
    {
        // An open act, or one that names a slot, means a clip inside this table's own asset. The
        // result must match the name from Slot, which is the same slot text after a slash.
        if (act.Clip is null || act.Clip.StartsWith(ActsTable.SlotOf(""), StringComparison.Ordinal))
            return $"{source.Path}/{act.Clip ?? ActsTable.SlotOf(act.State)}";
        // With the table at "a/b/hero", the clip "walk" becomes "a/b/walk", while "c/walk" stays
        // as it is. A table path without a slash gives an empty folder, since LastIndexOf returns
        // -1.
        return act.Clip.Contains('/') ? act.Clip : source.Path[..(source.Path.LastIndexOf('/') + 1)] + act.Clip;
    }

    private static void Check(Act act, Source source, ImportContext context)
    {
        if (context.Content.Find(PathOf(act, source), typeof(AnimationClip)) is not { } clip)
        {
            context.Refuse(act.Line, $"there is no clip \"{act.Clip}\"");
            return;
        }

        // What a character fills in may loop or not; of a clip written by hand one can tell.
        if (act.Loops is null || context.Content.FindSource(clip)?.File is not { } file
            || !file.EndsWith(ClipSource.Extension, StringComparison.Ordinal))
            return;
        // The verdict below rests on the other file's content, so a change there has to bring this
        // table up again.
        context.DependsOn(file);
        // Errors in the clip's file are dropped, and a clip that cannot be read is not compared.
        // Loops has a value here, because an act without one has returned above.
        if (ClipSource.Read(file, new SourceErrors()) is { } read && read.Loops != act.Loops)
            context.Refuse(act.Line,
                $"\"{act.State}\" {(read.Loops ? "does not loop, but its clip does" : "loops, but its clip does not")}");
    }

    /// <summary>
    /// Parameters are not listed in the table but gathered from the conditions of all transitions,
    /// one for each name, with the kind of the first condition that uses it. The states keep the
    /// order of the acts and share one layer.
    /// </summary>
    private static XElement Write(IReadOnlyList<Act> acts, Source source) => new(
        nameof(AnimationController),
        acts.SelectMany(static act => act.Ways).SelectMany(static way => way.Conditions).DistinctBy(static condition => condition.Parameter)
            .Select(static condition => new XElement(
                nameof(AnimationController.Parameters),
                new XAttribute(nameof(AnimationParameter.Name), condition.Parameter),
                new XAttribute(nameof(AnimationParameter.Kind), condition.Kind))),
        new XElement(
            nameof(AnimationController.Layers),
            acts.Select(act => new XElement(
                nameof(AnimationLayer.States),
                new XAttribute(nameof(AnimationState.Name), act.State),
                new XAttribute(nameof(AnimationState.Clip), PathOf(act, source)),
                new XAttribute(nameof(AnimationState.Speed), act.Speed),
                act.Ways.Select(Write)))));

    /// <summary>
    /// After is written only for a patient way; XElement skips the null that stands for it
    /// otherwise.
    /// </summary>
    private static XElement Write(ActWay way) => new(
        nameof(AnimationState.Transitions),
        new XAttribute(nameof(AnimationTransition.To), way.To),
        new XAttribute(nameof(AnimationTransition.Blend), way.Blend),
        way.IsPatient ? new XAttribute(nameof(AnimationTransition.After), 1) : null,
        way.Conditions.Select(static condition => new XElement(
            nameof(AnimationTransition.Conditions),
            new XAttribute(nameof(AnimationCondition.Parameter), condition.Parameter),
            new XAttribute(nameof(AnimationCondition.Test), condition.Test),
            new XAttribute(nameof(AnimationCondition.Value), condition.Value))));
}
