/*
 * Answers to its word with false and reads no cells.
 */
namespace Skit;

/// <summary>"add_reward": a moment.</summary>
public class AddRewardCmd() : Command("add_reward")
{
    public override bool Exec(Reader reader) => false;
}
