using Quarn;
using proto;

namespace Paperlight;

/// <summary>The cards that the player owns, and how they look. The cards themselves are in the player's data.</summary>
public partial class CardManager : SceneSingleton<CardManager>
{
    /// <summary>What <see cref="CharacterType.Battle"/> or else assist card the screens of a character work with.</summary>
    public CharacterType currentCharacterType;
    public long currentUniqId;
    public int currentCardId;

    /// <summary>What the list of characters shows.</summary>
    public CharacterType selectCharacterListType;

    /// <summary>The experience that characters and cards had before their last change, by their ids.</summary>
    public Lenient.IntKeyDictionary<int> prevCPDic { get; } = new();

    /// <inheritdoc cref="prevCPDic"/>
    public Lenient.LongKeyDictionary<int> prevBattleExpDic { get; } = new();

    /// <inheritdoc cref="prevCPDic"/>
    public Lenient.LongKeyDictionary<int> prevAssistExpDic { get; } = new();

    /// <summary>Sent when assist cards have come, gone or changed.</summary>
    public EventSender<DiffUserAssistCard> onDiffUserAssistCardReceive { get; } = EventSender<DiffUserAssistCard>.Create();

    public DiffResultDataManagerGen.UserBattleCardInfoList? battleCardList => PlayerData.Store?.user_battle_card;

    public DiffResultDataManagerGen.UserAssistCardInfoList? assistCardList => PlayerData.Store?.user_assist_card;

    /// <summary>The two cards of a pair: one fights, the other stands by it.</summary>
    public enum CharacterType
    {
        Battle = 0,
        Assist = 1,
    }

    public void OnDiffUserBattleCardReceive(DiffUserBattleCard diff) => MarkDirty(CardInventoryManager.DirtyFlag.Card);

    public void OnDiffUserAssistCardReceive(DiffUserAssistCard diff)
    {
        MarkDirty(CardInventoryManager.DirtyFlag.Card);
        onDiffUserAssistCardReceive.Invoke(diff);
    }

    public void OnDiffUserItemReceive(DiffUserItem diff) => MarkDirty(CardInventoryManager.DirtyFlag.All);

    /// <summary>The pages of cards remember where the player was. That ends with the game.</summary>
    protected override void OnDestroyed()
    {
        CharacterDetail.Forget();
        CharacterList.Forget();
        base.OnDestroyed();
    }

    private static void MarkDirty(CardInventoryManager.DirtyFlag lists)
    {
        if (CardInventoryManager.isValid)
            CardInventoryManager.instance.dirtyFlags |= (uint)lists;
    }
}
