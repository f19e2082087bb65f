namespace Skit;

/// <summary>What a word of a script does. One command serves every line with its word.</summary>
public interface ICommand
{
    string Name { get; }

    /// <summary>Begins a line. False puts off what is chained to it until the next frame.</summary>
    bool Exec(Reader reader);

    /// <summary>Once a frame while the command runs. False when it has finished.</summary>
    bool Update();
}
