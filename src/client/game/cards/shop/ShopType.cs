namespace Paperlight;

/// <summary>The shops of the game. Screens and servers number them in several ways; <see cref="ShopUtility"/> translates.</summary>
public enum ShopType
{
    None,
    Normal,
    Dungeon,
    Arena,
    LimitBreak,
    Quest,
    Limited,
    ArenaTrinity,
    Guild,
    GuildBattle,
    Republish,
    Event,
    Recapture,
    ArenaClass,
    CardAwakenStatus,
    SizeofShopType,
}

/// <summary>Shops as the list of shops numbers them.</summary>
public enum SHOP_TYPE
{
    None,
    Normal,
    Dungeon,
    Arena,
    ArenaTrinity,
    Quest,
    Guild,
    LimitBreak,
    Limited,
    sizeof_SHOP_TYPE,
}

/// <summary>Shops that came later.</summary>
public enum SHOP_TYPE2
{
    None,
    AwakenStatus,
    sizeof_SHOP_TYPE,
}

/// <summary>Shops as events number them.</summary>
public enum EVENT_SHOP_TYPE
{
    None,
    GuildBattle,
    Republish,
    Recapture,
    ArenaClass,
    sizeof_EVENT_SHOP_TYPE,
}

/// <summary>Shops as the explanations of screens number them.</summary>
public enum SHOP_SUBTUTORIAL
{
    None,
    Normal,
    Dungeon,
    Arena,
    ArenaTrinity,
    Quest,
    LimitBreak,
    Limited,
    Guild,
    GuildBattle,
    Republish,
    Recapture,
    ArenaClass,
    AwakenStatus,
}
