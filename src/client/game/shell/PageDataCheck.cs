using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Finds what would keep a page from opening, or its opener from ever being called back.</summary>
public static class PageDataCheck
{
    /// <param name="screens">The page data.</param>
    /// <param name="hasTemplate">Whether a template is there, by its name among those of pages.</param>
    public static IEnumerable<PageFault> FindFaults(PageSceneContainer screens, Func<string, bool> hasTemplate)
    {
        var pages = screens.scenes.SelectMany(static scene => scene!.pages).ToLookup(static page => page.name);
        foreach (var (name, file, line) in OpenedPages.All.Where(opened => !pages.Contains(opened.Name)))
            yield return new(name, "the page data has no page of this name") { File = file, Line = line };
        foreach (var same in pages.Where(static same => same.Count() > 1))
            yield return new(same.Key, $"there are {same.Count()} pages of this name");
        foreach (var scene in screens.scenes)
        {
            if (!Array.Exists(screens.contexts, context => context.name == scene!.contextName))
                yield return new(scene!.name, $"there is no context \"{scene.contextName}\"", true);
        }

        foreach (var fault in pages.SelectMany(static same => same).SelectMany(page => FindFaults(page, pages.Contains, hasTemplate)))
            yield return fault;
    }

    private static IEnumerable<PageFault> FindFaults(PageData page, Func<string, bool> hasPage, Func<string, bool> hasTemplate)
    {
        if (page.prefabs.Length == 0 && page.className.Length == 0)
            yield return new(page.name, "has neither a template nor a class");
        if (page.className.Length > 0 && TypeRegistry.Find<PageBase>(page.className) is null)
            yield return new(page.name, $"there is no page class \"{page.className}\"");
        foreach (var template in page.prefabs.Where(template => !hasTemplate(template.name)))
            yield return new(page.name, $"there is no template \"{template.name}\"");
        foreach (var transition in page.transitions.Where(
            to => Array.IndexOf(PageSystemManager.specialNames, to.page) < 0 && !hasPage(to.page)))
            yield return new(page.name, $"{transition.eventName} leads to \"{transition.page}\", which is not there");
    }
}

/// <param name="Name">Of the page, or of the scene.</param>
public readonly record struct PageFault(string Name, string Message, bool IsScene = false)
{
    /// <summary>Where code opens a page that is not there; null when the fault lies in the page data.</summary>
    public string? File { get; init; }

    public int Line { get; init; }
}
