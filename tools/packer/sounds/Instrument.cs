namespace Paperlight.Packer;

public enum Instrument
{
    /// <summary>Small and bright, and soon gone.</summary>
    MusicBox,

    /// <summary>Cast metal that is struck. Long notes ring out.</summary>
    Bell,

    /// <summary>A plucked string.</summary>
    Harp,

    /// <summary>Many strings that swell, far and wide.</summary>
    Pad,

    /// <summary>A round low string.</summary>
    Bass,

    /// <summary>Breath and a clear tone, for melodies.</summary>
    Flute,

    /// <summary>Paper that is touched.</summary>
    Tap,

    /// <summary>A sheet that slides or turns. Higher tones are thinner paper.</summary>
    Paper,

    /// <summary>A small block that is struck.</summary>
    Wood,

    /// <summary>A brush on paper, short and soft.</summary>
    Brush,

    /// <summary>A wide drum of thick paper.</summary>
    Drum,

    /// <summary>A syllable. The tone's name ends with its vowel: <c>E5a</c>.</summary>
    Voice,
}
