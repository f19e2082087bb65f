using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>A film told in pictures and their moves, written as JSON.</summary>
internal sealed class MovieScript
{
    private static readonly JsonSerializerOptions options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>In pixels; places count from the middle, to the right and up.</summary>
    public int[] Size { get; set; } = [960, 540];

    public float Seconds { get; set; }

    public string Background { get; set; } = "#141c30";

    /// <summary>From back to front.</summary>
    public List<MoviePicture> Pictures { get; set; } = [];

    /// <summary>A tune, if any.</summary>
    public MovieTune? Tune { get; set; }

    internal static MovieScript? Read(string file, SourceErrors errors)
    {
        try
        {
            var script = JsonSerializer.Deserialize<MovieScript>(File.ReadAllText(file), options)!;
            string? fault = script.FindFault();
            if (fault is null)
                return script;
            errors.Add(file, 0, fault);
        }
        catch (JsonException error)
        {
            errors.Add(file, (int)(error.LineNumber ?? -1) + 1, error.Message);
        }

        return null;
    }

    private string? FindFault()
    {
        if (Size is not [> 0 and <= 1920, > 0 and <= 1080])
            return "the size is a width and a height, up to 1920 x 1080";
        if (Seconds is not (> 0 and <= 600))
            return "the film needs its length in seconds, up to 600";
        if (!SKColor.TryParse(Background, out _))
            return $"\"{Background}\" is no colour";
        int index = Pictures.FindIndex(static picture => picture.Moves.Count == 0 || (picture.Picture is null) == (picture.Puppet is null));
        return index < 0 ? null : $"picture {index + 1} needs a picture or a puppet, and at least one move";
    }
}

/// <summary>A drawing of the content, or a puppet ("name@pose,costume,face,crop"), and where it is when.</summary>
internal sealed class MoviePicture
{
    public string? Picture { get; set; }

    public string? Puppet { get; set; }

    /// <summary>In pixels of the film, at scale 1.</summary>
    public float Height { get; set; } = 540;

    /// <summary>The point that it turns around, as shares of its size from its upper left.</summary>
    public float[] Pivot { get; set; } = [.5f, .5f];

    /// <summary>Light that is added to what lies below.</summary>
    public bool Glows { get; set; }

    public List<MovieMove> Moves { get; set; } = [];
}

/// <summary>How a picture lies at a moment. It eases from one move to the next; what is left out stays as it was.</summary>
internal sealed class MovieMove
{
    public float At { get; set; }

    public float? X { get; set; }

    public float? Y { get; set; }

    public float? Scale { get; set; }

    public float? Turn { get; set; }

    public float? Alpha { get; set; }

    /// <summary>Less than 1 folds the picture sideways, like a page that turns.</summary>
    public float? Fold { get; set; }
}

/// <summary>A small music box.</summary>
internal sealed class MovieTune
{
    /// <summary>Beats a minute.</summary>
    public float Tempo { get; set; } = 90;

    /// <summary>Voices, each a row of notes such as "C5 E5:2 -:1", with their lengths in beats.</summary>
    public List<string> Voices { get; set; } = [];
}
