/*
 * Turns rewards into the pages that show them. The public methods choose a page by how many
 * rewards there are and pack their arguments into lists of texts, flags or numbers, and objects.
 * Those lists carry no names, so the position of an entry is what tells it apart, and the order
 * must match what the opened page reads. Overloads for other reward types convert their input and
 * pass it on. Where a method calls back without opening a page, it does so before it returns.
 */
using System;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>Shows the player what they got.</summary>
public partial class PageManager
{
    /// <summary>
    /// The flags go out in another order than the parameters come in: isPondriWarn is at 0,
    /// isPlayerLvMaxWarn at 1, isGachaBonus at 2 and isGachaUnsetteld at 3. The list version puts
    /// isCorrectItem in front, which moves each of these up by one.
    /// </summary>
    public void OpenSystemReward(
        string? message,
        RewardCommon reward,
        Action? on_complete,
        string? title = null,
        string? sub_title = null,
        bool isPlayerLvMaxWarn = false,
        bool isPondriWarn = true,
        bool isGachaBonus = false,
        bool isGachaUnsetteld = false) =>
        OpenSystemPage(
            "SystemItemGet", Then(on_complete), [message ?? ""], [isPondriWarn, isPlayerLvMaxWarn, isGachaBonus, isGachaUnsetteld],
            [title, sub_title, reward]);

    /// <summary>
    /// The empty array selects the overload with reward texts and adds none. There the message
    /// takes index 0 and the texts follow it, so with the texts "a" and "b" the page gets message,
    /// "a", "b", and the text of reward i is at i + 1.
    /// </summary>
    public void OpenSystemRewards(
        string? message,
        RewardCommon[]? rewards,
        Action? on_complete,
        string? title = null,
        string? sub_title = null,
        bool isPlayerLvMaxWarn = false,
        bool isPondriWarn = true,
        bool isCorrectItem = true,
        bool isGachaBonus = false,
        bool isGachaUnsetteld = false) =>
        OpenSystemRewards(
            message, rewards, [], on_complete, title, sub_title, isPlayerLvMaxWarn, isPondriWarn, isCorrectItem, isGachaBonus,
            isGachaUnsetteld);

    /// <summary>With a text for each reward.</summary>
    public void OpenSystemRewards(
        string? message,
        RewardCommon[]? rewards,
        string[] reward_messages,
        Action? on_complete,
        string? title = null,
        string? sub_title = null,
        bool isPlayerLvMaxWarn = false,
        bool isPondriWarn = true,
        bool isCorrectItem = true,
        bool isGachaBonus = false,
        bool isGachaUnsetteld = false) =>
        OpenSystemPage(
            "SystemItemsGet", Then(on_complete), [message ?? "", .. reward_messages],
            [isCorrectItem, isPondriWarn, isPlayerLvMaxWarn, isGachaBonus, isGachaUnsetteld], [title, sub_title, rewards]);

    /// <summary>One reward alone is shown larger.</summary>
    public void OpenSystemRewardAuto(string? message, RewardCommon[]? rewards, Action? on_complete, string? title = null)
    {
        // Only an array of exactly one takes the single page. Null and an empty array both go to
        // the list page, so a page is asked for even when there is nothing to show.
        if (rewards is [var only])
            OpenSystemReward(message, only, on_complete, title);
        else
            OpenSystemRewards(message, rewards, on_complete, title);
    }

    /// <summary>
    /// The three numbers are passed on as given, in the order before, after, add. Nothing here
    /// checks that before plus add makes after, so the caller must keep them consistent.
    /// </summary>
    public void OpenSystemMoneyGet(
        string message,
        string money_name,
        int before,
        int after,
        int add,
        string warning_message,
        Action? on_complete,
        string? title = null,
        string? sub_title = null) =>
        Open(systemContext, "SystemMoneyGet", Then(on_complete), [message, money_name, warning_message], [before, after, add],
            [title, sub_title]);

    /// <summary>
    /// Hands over the item as two entries, id and number, which makes four objects. The overload
    /// that takes a reward opens the same page with three, so the page has to tell the two forms
    /// apart.
    /// </summary>
    public void OpenSystemItemGet_Campaign(
        string? message, int itemId, int num, Action? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemItemGet_Campaign", Then(on_complete), message, [title, sub_title, itemId, num]);

    public void OpenSystemItemGet_Campaign(
        string? message, RewardCommon reward, Action? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemPage("SystemItemGet_Campaign", Then(on_complete), message, [title, sub_title, reward]);

    /// <summary>Without any list it only calls back.</summary>
    public void OpenSystemItemGet_Campaign(
        string? message, RewardCommon[]? rewards, Action? on_complete, string? title = null, string? sub_title = null)
    {
        // Only null skips the page. An empty array still opens the list page, whereas the overload
        // for a Lenient.List turns an empty list into null first and so ends up here with just the
        // callback.
        if (rewards is null)
            on_complete?.Invoke();
        else if (rewards is [var only])
            OpenSystemItemGet_Campaign(message, only, on_complete, title, sub_title);
        else
            OpenSystemPage("SystemItemsGet_Campaign", Then(on_complete), message, [title, sub_title, rewards]);
    }

    /// <inheritdoc cref="OpenSystemItemGet_Campaign(string?, RewardCommon[], Action?, string?, string?)"/>
    public void OpenSystemItemGet_Campaign(
        string? message, RewardSimple[]? rewards, Action? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemItemGet_Campaign(
            message, rewards is null ? null : Array.ConvertAll(rewards, RewardSimpleEx.convertCommon), on_complete, title, sub_title);

    /// <summary>Without a reward it only calls back.</summary>
    public void OpenSystemItemGet_Campaign(
        string? message, Lenient.List<RewardCommon>? rewards, Action? on_complete, string? title = null, string? sub_title = null) =>
        OpenSystemItemGet_Campaign(message, rewards is { Count: > 0 } ? rewards.ToArray() : null, on_complete, title, sub_title);

    /// <summary>What a gacha gives besides. Without anything it only calls back.</summary>
    public void OpenSystemReward_GachaBonus(string gacha_name, GachaBonus[]? bonuses, GachaSetSaleManagementType sale_type, Action? cb)
    {
        // The text is looked up with the sale type's number plus one, so a type of 0 asks with 1.
        // Null and an empty array both go straight to the callback.
        if (bonuses is { Length: > 0 })
            OpenGachaBonus(Utility.Text("gacha_bonus", (int)sale_type + 1, gacha_name), bonuses, cb);
        else
            cb?.Invoke();
    }

    public void OpenSystemReward_GachaBonus(string gacha_name, ReceiveGachaAgainRewardReceiveData recv, Action? cb) =>
        OpenSystemReward_GachaBonus(gacha_name, recv.bonuses, recv.set_sale_management_type, cb);

    /// <summary>
    /// Bonuses come from the received data, but name and sale type from the gacha itself; a missing
    /// name becomes an empty text.
    /// </summary>
    public void OpenSystemReward_GachaBonus(GachaInfo gacha_info, ExecuteGachaAgainReceiveData recv, Action? cb) =>
        OpenSystemReward_GachaBonus(
            gacha_info.gacha_base.name ?? "", recv.bonuses, gacha_info.gacha_base.set_sale_management_type, cb);

    public void OpenSystemReward_GachaBonus(string gacha_name, GachaAgainFinishInfo finish_info, Action? cb) =>
        OpenSystemReward_GachaBonus(gacha_name, finish_info.bonuses, finish_info.set_sale_management_type, cb);

    /// <summary>
    /// Takes a finished message instead of a gacha name, and has no callback. Null, an empty array
    /// or a first bonus without a reward opens nothing; the rewards of later entries are not looked
    /// at.
    /// </summary>
    public void OpenSystemReward_GachaBonus(string message, GachaBonus[]? bonusses)
    {
        if (bonusses is [{ reward: not null }, ..])
            OpenGachaBonus(message, bonusses, null);
    }

    /// <summary>
    /// Expects at least one bonus, which both callers check. The 1 stands where isGachaBonus goes
    /// in the flags of the general methods: index 2 for a single reward, index 3 for a list, where
    /// isCorrectItem comes first. The entries before it stay 0, so the warnings that are on by
    /// default there are off here.
    /// </summary>
    private void OpenGachaBonus(string message, GachaBonus[] bonuses, Action? closed)
    {
        if (bonuses is [var only])
            Open(systemContext, "SystemItemGet", Then(closed), [message], [0, 0, 1], [null, null, only.reward]);
        else
            Open(
                systemContext, "SystemItemsGet_GachaBonus", Then(closed), [message], [0, 0, 0, 1],
                [null, null, Array.ConvertAll(bonuses, static bonus => bonus.reward)]);
    }
}
