using Quarn;

namespace Paperlight;

/// <summary>The effects of the game.</summary>
public partial class EffectManagerEx : EffectManager;
