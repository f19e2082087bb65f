using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Something that a tag adds to a text after its letters have been laid out.</summary>
public interface IAdditionInfo
{
    void Process(TextEx target, MeshBuilder mesh);

    /// <summary>Smaller ones come first.</summary>
    int Priority();
}

/// <summary>A run of characters that stand under the same tag, counted in the text without tags of this layer.</summary>
public abstract class AdditionInfo : IAdditionInfo
{
    public int start;
    public int count;

    /// <summary>The tags in force at the first character.</summary>
    public CustomInfo info;

    public abstract void Process(TextEx target, MeshBuilder mesh);

    public abstract int Priority();
}
