using System;

namespace Paperlight;

/// <summary>The texts that can be searched for, by their bits in <see cref="CardTextFilterBit"/>.</summary>
public enum CardTextFilter
{
    Name,
    SkillExplan,
    SPExplan,
    sizeof_TextFilter,
}

[Flags]
public enum CardTextFilterBit : uint
{
    None = 0,
    Name = 1 << CardTextFilter.Name,
    SkillExplan = 1 << CardTextFilter.SkillExplan,
    SPExplan = 1 << CardTextFilter.SPExplan,
    All = Name | SkillExplan | SPExplan,
}
