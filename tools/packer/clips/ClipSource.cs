/*
 * Turns hand-written JSON into an AnimationClip in two passes. ReadText goes through the tokens
 * and keeps each course as plain text with its line. Build then works out targets and keys, when
 * length, loop and objects are known, so that these may stand anywhere in the file. Each course
 * becomes a ClipTrack, which the ClipBuilder gets as a function of time. A single mistake in
 * either pass makes Read return null.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.Json;
using Engine;

namespace Paperlight.Packer;

/// <summary>Reads a clip that was written by hand: how bones, other objects and their values move, key by key.</summary>
internal sealed class ClipSource
{
    internal const string Extension = ".anim.json";

    private const string Form = "a clip is an object with a length, perhaps loop and objects, and turn, at, scale and set";

    /// <summary>
    /// Made from the enum, so that the message also names an ease that is added later.
    /// </summary>
    private static readonly string eases = string.Join(", ", Enum.GetNames<Ease>()).ToLowerInvariant();

    private readonly string file;
    private readonly byte[] text;
    private readonly SourceErrors errors;
    private readonly List<(string Group, string Target, string Keys, int Line)> courses = new();
    /// <summary>
    /// The empty name is there from the start, so that FindPath accepts a target without an object.
    /// </summary>
    private readonly HashSet<string> objects = new(StringComparer.Ordinal) { "" };
    private float length;
    private bool loops;
    /// <summary>
    /// Where the latest property name stood, for errors that bring no line of their own.
    /// </summary>
    private int lastLine = 1;

    private ClipSource(string file, SourceErrors errors)
    {
        (this.file, this.errors) = (file, errors);
        text = File.ReadAllBytes(file);
    }

    /// <summary>Null when something is wrong with it.</summary>
    internal static AnimationClip? Read(string file, SourceErrors errors)
    {
        // The clip gets its own list, because the caller's may already hold mistakes from
        // elsewhere, and those must not turn this clip into null.
        var found = new SourceErrors();
        var source = new ClipSource(file, found);
        try
        {
            source.ReadText();
        }
        catch (JsonException error)
        {
            // JsonException counts lines from 0.
            found.Add(file, (int)(error.LineNumber ?? 0) + 1, error.Message);
        }
        catch (InvalidOperationException)
        {
            found.Add(file, source.lastLine, Form);
        }

        // Build can add mistakes too, so found is asked again before the clip is returned.
        var clip = found.Any ? null : source.Build();
        foreach (var error in found.All)
            errors.Add(error.File, error.Line, error.Message);
        return found.Any ? null : clip;
    }

    /// <summary>
    /// Throws what the reader's own getters throw for a value of the wrong kind, so that one catch
    /// in Read serves both.
    /// </summary>
    private static void Expect(in Utf8JsonReader reader, JsonTokenType token)
    {
        if (reader.TokenType != token)
            throw new InvalidOperationException();
    }

    private void ReadText()
    {
        var reader = new Utf8JsonReader(
            text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        reader.Read();
        Expect(reader, JsonTokenType.StartObject);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = reader.GetString()!;
            int line = LineOf(reader);
            reader.Read();
            switch (name)
            {
                case "length":
                    length = reader.GetSingle();
                    break;
                case "loop":
                    loops = reader.GetBoolean();
                    break;
                case "objects":
                    // Without this check, a lone value would let the loop run on into the
                    // properties that follow.
                    Expect(reader, JsonTokenType.StartArray);
                    while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                        objects.Add(reader.GetString()!);
                    break;
                case "turn" or "at" or "scale" or "set":
                    ReadCourses(ref reader, name);
                    break;
                default:
                    errors.Add(file, line, $"\"{name}\" is unknown: {Form}");
                    // Steps over the whole value, however deep, so that the properties after it
                    // are still checked.
                    reader.Skip();
                    break;
            }
        }

        // A length that was left out is still 0 and is caught here.
        if (length is not (> 0f and < 600f))
            errors.Add(file, 1, "a clip needs a length in seconds, above 0 and below 600");
    }

    /// <summary>
    /// The reader is a struct and must go by ref, or the caller's would still stand at the opening
    /// brace afterwards.
    /// </summary>
    private void ReadCourses(ref Utf8JsonReader reader, string group)
    {
        Expect(reader, JsonTokenType.StartObject);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string target = reader.GetString()!;
            int line = LineOf(reader);
            reader.Read();
            courses.Add((group, target, reader.GetString()!, line));
        }
    }

    private int LineOf(in Utf8JsonReader reader) => lastLine = text.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n') + 1;

    private AnimationClip Build()
    {
        var clip = new ClipBuilder(length, loops);
        foreach (var (group, target, keys, line) in courses)
        {
            // An unknown target ends the work on its course, so its keys are not checked until the
            // name is right.
            if (group == "set")
                Set(clip, target, keys, line);
            else if (FindPath(target, line) is { } path && ReadKeys(keys, group, line) is { } track)
                Move(clip, group, path, track);
        }

        // "walk.anim.json" becomes "walk". The file name must end in Extension, since that many
        // characters are cut off unseen.
        return clip.Build(Path.GetFileName(file)[..^Extension.Length]);
    }

    private static void Move(ClipBuilder clip, string group, string path, ClipTrack track)
    {
        // Spread gives three values to each key of these groups, so numbers 1 and 2 exist.
        Vector3 Value(float time) => new(track.At(time), track.At(time, 1), track.At(time, 2));
        _ = group switch
        {
            "turn" => clip.Turn(path, time => Euler.ToRotation(Value(time))),
            "at" => clip.Move(path, Value),
            _ => clip.Scale(path, Value),
        };
    }

    /// <summary>"OBJECT CLASS.NAME", or without the object for the animator's own.</summary>
    private void Set(ClipBuilder clip, string target, string keys, int line)
    {
        // The last blank ends the object, whose name may hold blanks itself, and the first dot
        // ends the class. "Red Door Light.color.r" gives "Red Door", "Light" and "color.r", while
        // "Head Active" has no class.
        int blank = target.LastIndexOf(' ');
        string value = target[(blank + 1)..];
        int dot = value.IndexOf('.');
        var (component, name) = dot < 0 ? ("", value) : (value[..dot], value[(dot + 1)..]);
        if (FindPath(blank < 0 ? "" : target[..blank], line) is not { } path)
            return;
        string missing = component.Length == 0
            ? $"an object has no \"{name}\", only Active" : $"there is no {component} with a \"{name}\" that a clip could move";
        if (!IsValue(component, name))
            errors.Add(file, line, missing);
        else if (ReadKeys(keys, "set", line) is { } track)
            clip.Set(path, component, name, time => track.At(time));
    }

    private static bool IsValue(string component, string name)
    {
        if (component.Length == 0)
            return name == nameof(SceneObject.Active);
        // For a Portrait, a parameter of the modeller is enough; for the rest AnimatedValue
        // decides. A class that is not in the registry has no values.
        return TypeRegistry.Find<Component>(component) is { } type
            && ((type == typeof(Portrait) && PortraitModeller.HasParameter(name)) || AnimatedValue.CanMove(type, name));
    }

    private string? FindPath(string target, int line)
    {
        // Listed objects come first and are their own path, so one named like a bone hides it. A
        // bone's short name becomes a path, as HandR becomes Body/Spine/ArmR/ForearmR/HandR.
        if (objects.Contains(target))
            return target;
        if (FigureBones.PathOf(target) is { } bone)
            return bone;
        errors.Add(file, line, $"there is no bone \"{target}\", and \"objects\" does not name it");
        return null;
    }

    /// <summary>"TIME NUMBERS [EASE], …"; one number turns about z, scales evenly, or is the value.</summary>
    private ClipTrack? ReadKeys(string keys, string group, int line)
    {
        var read = new List<ClipKey>();
        foreach (string text in keys.Split(',', StringSplitOptions.TrimEntries))
        {
            // Times must grow strictly, because ClipTrack divides by the time between neighbours.
            // A refused key is left out, and the next is compared with the last good one.
            if (ReadKey(text, group) is not { } key)
                errors.Add(file, line, $"\"{text}\" must be a time, {Describe(group)} and perhaps one of {eases}");
            else if (key.Time < 0f || key.Time > length || (read.Count > 0 && key.Time <= read[^1].Time))
                errors.Add(file, line,
                    FormattableString.Invariant($"\"{text}\" must come after the key before it, and within the clip's {length} s"));
            else
                read.Add(key);
        }

        // Null comes only after an error, since even an empty text gives one key that fails. A
        // track can close only in a looping clip that it fills: in one of 2 s, keys from 0 to 2
        // do, keys from 0 to 1.5 do not.
        return read.Count > 0 ? new ClipTrack([.. read], loops && read[0].Time == 0f && read[^1].Time == length) : null;
    }

    private static ClipKey? ReadKey(string text, string group)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var ease = Ease.Flow;
        // Enum.TryParse takes numbers too, so without the letter test the 20 in "0.5 20" would
        // pass for an ease. A word that is no ease stays, becomes NaN and makes the key null.
        if (words.Length > 0 && char.IsAsciiLetter(words[^1][0]) && Enum.TryParse(words[^1], true, out ease))
            words = words[..^1];
        float[] numbers = Array.ConvertAll(
            words, static word => float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : float.NaN);
        // For turn, "0.5 30 out" gives the time 0.5, the values 0, 0, 30 and Ease.Out.
        return numbers.Length > 1 && numbers.All(float.IsFinite) && Spread(group, numbers[1..]) is { } values
            ? new ClipKey(numbers[0], values, ease) : null;
    }

    /// <summary>
    /// Has to say the same as Spread accepts, where a lone number is refused for at.
    /// </summary>
    private static string Describe(string group) => group switch
    {
        "set" => "a number",
        "at" => "three numbers",
        _ => "one or three numbers",
    };

    private static float[]? Spread(string group, float[] numbers) => (group, numbers) switch
    {
        ("set", [_]) or ("turn" or "at" or "scale", [_, _, _]) => numbers,
        ("turn", [var degrees]) => [0f, 0f, degrees],
        ("scale", [var size]) => [size, size, size],
        _ => null,
    };
}
