namespace Paperlight;

/// <summary>What stands in front of a card id. Odd kinds are battle cards, even ones assist cards.</summary>
public enum CardType
{
    None,
    BattleChara,
    AssistChara,
    BattleEnemy,
    AssistEnemy,
    BattleEventChara,
    AssistEventChara,
    BattleFestivalChara,
    AssistFestivalChara,
    BattleShopLimitedChara,
    AssistShopLimitedChara,
    DummyBattleChara,
    DummyAssistChara,
    DummyBattleEnemy,
    DummyAssistEnemy,
    DummyBattleEventChara,
    DummyAssistEventChara,
    DummyBattleFestivalChara,
    DummyAssistFestivalChara,
    DummyBattleShopLimitedChara,
    DummyAssistShopLimitedChara,
}
