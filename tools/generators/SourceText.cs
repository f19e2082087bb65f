/*
 * Collects lines of C# in one builder and indents each by four spaces for every open block. Blocks
 * must be closed innermost first, which nested using statements do.
 */
using System;
using System.Text;

namespace Generators;

/// <summary>Writes indented C#. <see cref="Block"/> opens a brace that closes when its value is disposed of.</summary>
public sealed class SourceText
{
    private readonly StringBuilder text = new StringBuilder();
    private int depth;

    public SourceText Line(string line = "")
    {
        // An empty line gets no indentation, so no spaces trail in the output.
        if (line.Length > 0)
            text.Append(' ', depth * 4).Append(line);
        text.Append('\n');
        return this;
    }

    public IDisposable Block(string head, string tail = "}")
    {
        Line(head).Line("{");
        depth++;
        return new End(this, tail);
    }

    public override string ToString() => text.ToString();

    private sealed class End : IDisposable
    {
        private readonly SourceText owner;
        private readonly string tail;

        public End(SourceText owner, string tail)
        {
            this.owner = owner;
            this.tail = tail;
        }

        public void Dispose()
        {
            // The depth goes down before the tail is written, so that the tail lines up with its
            // head.
            owner.depth--;
            owner.Line(tail);
        }
    }
}
