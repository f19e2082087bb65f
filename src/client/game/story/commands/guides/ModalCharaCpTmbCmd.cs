using Paperlight;

namespace Skit;

/// <summary>"chara_cp_tmb,CHARACTER": darkens all but a character in a list of the page below, which takes the touch.</summary>
public class ModalCharaCpTmbCmd() : GuideCmd<ModalCharaCpTmbCmd, CharacterCPThumbnail>("chara_cp_tmb")
{
    protected override CharacterCPThumbnail? Find(Reader reader)
    {
        reader.Pop(out int character);
        return PageElements.Find<CharacterCPThumbnail>(thumbnail => thumbnail.userCharaInfo is { } info && info.charaid == character);
    }
}
