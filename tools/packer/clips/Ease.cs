namespace Paperlight.Packer;

/// <summary>How a value gets from the last key to this one.</summary>
internal enum Ease
{
    /// <summary>It flows through the keys, and rests where it turns.</summary>
    Flow,

    Linear,

    /// <summary>Waits, and is there at once.</summary>
    Jump,

    /// <summary>Begins slowly.</summary>
    In,

    /// <summary>Ends softly.</summary>
    Out,

    /// <summary>Goes a little too far and comes back, as paper does.</summary>
    Over,

    /// <summary>Swings about the key until it rests.</summary>
    Spring,
}
