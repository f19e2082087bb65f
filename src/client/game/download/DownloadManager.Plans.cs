namespace Paperlight;

/// <summary>How the kinds of checks differ.</summary>
public partial class DownloadManager
{
    /// <summary>By <see cref="CheckAndLoadType"/>. All of them also fetch what came with the application and has a newer build.</summary>
    private static readonly Plan[] plans =
    [
        new(Wanted.Tutorial, Question.Update, Shown.Screen) { IsNewest = true, HasMusic = true, HidesBackground = true },
        new(Wanted.All, Question.Update, Shown.Screen) { IsNewest = true, HasMusic = true, HidesBackground = true },
        new(Wanted.All, Question.Addition, Shown.Screen) { HasMusic = true, TellsEnd = true },
        new(Wanted.All, Question.Update, Shown.Screen) { TellsEnd = true, TellsNothingMissing = true },
        new(Wanted.All, Question.Update, Shown.Screen)
        {
            IsNewest = true, HasMusic = true, HidesBackground = true, TellsEnd = true, TellsNothingMissing = true, Resets = true,
        },
        new(Wanted.Given, Question.Contents, Shown.Tips) { IsLight = true },
        new(Wanted.Given, Question.Contents, Shown.Tips) { IsLight = true },
        new(Wanted.Given, Question.Contents, Shown.Tips) { IsLight = true },
        new(Wanted.Given, Question.Contents, Shown.Nothing) { IsLight = true },
        new(Wanted.Given, Question.Contents, Shown.Nothing) { IsLight = true },
        new(Wanted.Given, Question.Contents, Shown.Nothing) { IsLight = true },
        new(Wanted.Given, Question.Update, Shown.Nothing) { IsLight = true },
    ];

    private enum Wanted
    {
        /// <summary>What the caller adds.</summary>
        Given,
        Tutorial,
        All,
    }

    private enum Question
    {
        Update,
        Addition,

        /// <summary>Lets the player choose whether stories speak.</summary>
        Contents,
    }

    private enum Shown
    {
        Nothing,
        Tips,

        /// <summary>The characters introduce themselves.</summary>
        Screen,
    }

    private sealed record Plan(Wanted Files, Question Question, Shown Shown)
    {
        /// <summary>Asks the server for a new manifest first.</summary>
        public bool IsNewest { get; init; }

        public bool HasMusic { get; init; }

        public bool HidesBackground { get; init; }

        /// <summary>Tells the player when everything is there, or was there already.</summary>
        public bool TellsEnd { get; init; }

        /// <inheritdoc cref="TellsEnd"/>
        public bool TellsNothingMissing { get; init; }

        /// <summary>Starts the game anew in any case.</summary>
        public bool Resets { get; init; }

        /// <summary>Frees memory only in passing.</summary>
        public bool IsLight { get; init; }
    }
}
