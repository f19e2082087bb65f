using System;
using System.Collections.Generic;
using Engine;

namespace Paperlight;

/// <summary>What authors note about the objects of living portraits: which of them get which component.</summary>
public class Portrait2dSettings : DataAsset
{
    /// <summary>The class behind each <see cref="Component"/>, by its number.</summary>
    public static readonly Type[] Sets = [typeof(PortraitPart), typeof(PortraitGaze), typeof(PortraitMouth)];

    public List<Setting> settings = new();

    public enum Component
    {
        /// <summary>A part that can be touched.</summary>
        Portrait2dRaycastable = 0,

        /// <summary>Eyes and head, which follow a target.</summary>
        Portrait2dLookParameter = 1,

        /// <summary>A mouth that opens with the voice.</summary>
        Portrait2dMouthParameter = 2,
    }

    [Authored]
    public class Setting
    {
        /// <summary>Of the object.</summary>
        public string name = "";
        public Component component;
    }
}
