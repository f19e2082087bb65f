/*
 * Checks ShopUtility, which translates the game's ShopType into other numberings and back, and
 * tells how much of a reward the player can hold. The first test needs no player data. The second
 * asks for the limit once without a store and once with one, which it puts into the static
 * PlayerData.Store and removes again.
 */
using System;
using System.Linq;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>Shops have several numberings, and purses have room for so much.</summary>
public sealed class ShopTests
{
    /// <param name="shop">The game's own number.</param>
    /// <param name="others">In the list of shops, among those that came later, in events and in explanations; 0 where it is
    /// missing.</param>
    [Theory]
    [InlineData(ShopType.LimitBreak, "7 0 0 6")]
    [InlineData(ShopType.ArenaTrinity, "4 0 0 4")]
    [InlineData(ShopType.Guild, "6 0 0 8")]
    [InlineData(ShopType.GuildBattle, "0 0 1 9")]
    [InlineData(ShopType.ArenaClass, "0 0 4 12")]
    [InlineData(ShopType.CardAwakenStatus, "0 1 0 13")]
    [InlineData(ShopType.Event, "0 0 0 0")]
    [InlineData((ShopType)99, "0 0 0 0")]
    public void AShopHasItsNumberEverywhere(ShopType shop, string others)
    {
        // Zero stands for a shop that a numbering lacks. LimitBreak is 7 in the first and 6 in the
        // last, and the undefined value 99 gives four zeros without throwing.
        int[] numbers =
        [
            (int)ShopUtility.ConvShopType2SHOPTYPE(shop), (int)ShopUtility.ConvShopType2SHOPTYPE2(shop),
            (int)ShopUtility.ConvShopType2EVENTSHOPTYPE(shop), (int)ShopUtility.ConvShopType2SHOPSUBTUTORIAL(shop),
        ];
        Assert.Equal(others, string.Join(' ', numbers));
        ShopType[] back =
        [
            ShopUtility.ConvSHOPTYPE2ShopType((SHOP_TYPE)numbers[0]), ShopUtility.ConvSHOPTYPE2ToShopType((SHOP_TYPE2)numbers[1]),
            ShopUtility.ConvEVENTSHOPTYPE2ShopType((EVENT_SHOP_TYPE)numbers[2]),
        ];
        // Only three numberings have a way back, so the last number is left out. A 0 must return
        // as None even if the shop is known: Event becomes None three times.
        Assert.Equal(numbers[..3].Select(number => number == 0 ? ShopType.None : shop), back);
    }

    [Theory]
    [InlineData(RewardType.Money, 100, true)]
    [InlineData(RewardType.MoneyLimitBreakPieceAssistShopLimited, 200, true)]
    [InlineData(RewardType.MoneyGuild, 300, false)]
    [InlineData(RewardType.ExpUser, 400, false)]
    public void WhatDoesNotFitIsLostOrGoesToThePresentBox(RewardType kind, long room, bool isLost)
    {
        // Without a store there are no server limits, and the answer is 0 instead of an exception.
        Assert.Equal(0, ShopUtility.GetMaxPossessions(kind));
        var store = PlayerData.Store = new DiffResultDataManagerGen();
        try
        {
            // The four limits differ, so the result tells which was read. ExpUser is no money and
            // gets 400 from inventory_item_max.
            store.SetMemberByName(
                "_server_const", new ServerConstInfo
                {
                    money_max = 100, money_limit_break_piece_max = 200, money_guild_max = 300,
                    inventory_item_max = 400
                });
            Assert.Equal((room, isLost), (ShopUtility.GetMaxPossessions(kind), ShopUtility.GetOverWarningType(kind).IsTruncate()));
        }
        finally
        {
            // This also runs when the assertion fails, so that the static store does not reach
            // other tests.
            PlayerData.Store = null;
            store.Dispose();
        }
    }
}
