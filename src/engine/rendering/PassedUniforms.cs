using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// A driver that draws with the processor fetches uniforms anew at every point, as slowly as texels. What all corners of a triangle pass on
/// it fetches once. So there the vertex stage can hand over the uniforms that the fragment stage reads.
/// </summary>
internal static partial class PassedUniforms
{
    /// <summary>Goes before the vertex stage, whose own entry is called by that which <see cref="Take"/> makes.</summary>
    internal const string Renaming = "#define main MainOfVertex\n";

    /// <summary>Takes the uniforms out of a fragment stage, and gives the other half of its vertex stage, which passes them on.</summary>
    internal static string Take(ref string fragment)
    {
        var declared = new StringBuilder();
        var outputs = new StringBuilder("void MainOfVertex();\n");
        var entry = new StringBuilder("void main()\n{\n    MainOfVertex();\n");
        var renamed = new StringBuilder();
        fragment = Blocks().Replace(fragment, block =>
        {
            declared.AppendLine(block.Value);
            return Members().Replace(block.Groups["members"].Value, Pass);
        });
        fragment = Alone().Replace(fragment, found =>
        {
            declared.AppendLine(found.Value);
            return Pass(found);
        });
        fragment = renamed + fragment;
        return $"{declared}{outputs}{entry}}}\n";

        string Pass(Match found)
        {
            var (type, name) = (found.Groups["type"].Value, found.Groups["name"].Value);
            renamed.Append("#define ").Append(name).Append(" passed").AppendLine(name);
            outputs.Append("flat out ").Append(type).Append(" passed").Append(name).AppendLine(";");
            entry.Append("    passed").Append(name).Append(" = ").Append(name).AppendLine(";");
            return $"flat in {type} {name};";
        }
    }

    [GeneratedRegex(@"^layout\(std140\) uniform \w+\s*\{(?<members>[^}]*)\};", RegexOptions.Multiline)]
    private static partial Regex Blocks();

    [GeneratedRegex(@"^ *(?<type>\w+) (?<name>\w+);", RegexOptions.Multiline)]
    private static partial Regex Members();

    [GeneratedRegex(@"^uniform (?<type>float|int|vec[234]|mat[234]) (?<name>\w+);", RegexOptions.Multiline)]
    private static partial Regex Alone();
}
