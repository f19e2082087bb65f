using Engine;
using Paperlight;

namespace Skit;

/// <summary>"chara_tmb,CARD": darkens all but a card in a list of the page below, which takes the touch.</summary>
public class ModalCharaTmbCmd() : GuideCmd<ModalCharaTmbCmd, CharacterThumbnail>("chara_tmb")
{
    protected override CharacterThumbnail? Find(Reader reader)
    {
        reader.Pop(out int card);
        return PageElements.Find<CharacterThumbnail>(thumbnail => card != 0 && thumbnail.cardIcon.Alive is { } icon && icon.cardId == card);
    }
}
