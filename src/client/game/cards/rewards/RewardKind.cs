using System;

namespace Paperlight;

/// <summary>
/// How one kind of reward looks, what it is called and how much of it the player has, -1 where nobody counts it. All are asked with the
/// reward's id and parameter.
/// </summary>
internal sealed record RewardKind(Func<int, int, string> Icon, Func<int, int, string> Name, Func<RewardType, int, int, long> Held);
