using Paperlight;

namespace Skit;

/// <summary>A word that asks something and goes on below one label or another. An answer without a label ends the script.</summary>
public abstract class ConditionCmd(string name) : Command(name)
{
    public override bool Exec(Reader reader)
    {
        bool isTrue = Test(reader);
        string label = reader.current;
        string otherwise = reader.current;
        JumpCmd.To(isTrue ? label : otherwise);
        return true;
    }

    /// <summary>Reads what stands before the labels.</summary>
    protected abstract bool Test(Reader reader);
}
