/*
 * Works out which prompt leads the player through a market delivery, judged afresh from the state
 * of the market and its window rather than from a remembered step. While the quest is there,
 * DeliveryLesson.Next passes its words and goods to Deliver, which leads from the market on the
 * map to the matching note and then to the button that completes it. Once the quest is gone, Next
 * turns to a reward to claim and then to closing the market. A null prompt means there is nothing
 * to point at in the present state.
 */
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Fill an order of the market.</summary>
public abstract class MerchantLesson(string lockName, int quest) : GuidedLesson(lockName, quest)
{
    protected const int Wheat = GoodsIds.Wheat;
    protected const int Egg = GoodsIds.Egg;
    private const string TRANSLATION_KEY_SELECT = "tutorial.step.merchant.select";
    private const string TRANSLATION_KEY_WAIT = "tutorial.step.merchant.wait";

    [Inject] protected readonly IMerchantManager Merchants = null!;

    /// <summary>It closes with the window, which stays open for a look round after the delivery.</summary>
    protected override bool IsOver => Quest == null && !Popups.IsAnyPopupOpen() && !IsCelebrated;

    /// <summary>Open the market, choose the order that asks for just this, and hand it over. None if the goods are missing.</summary>
    protected Prompt? Deliver(string words, params IReadOnlyList<int> goods)
    {
        if (Find(MapItemType.MerchantBuilding) is not { } market || IsRuin(market)) return null;
        Merchants.CheckInitial(market.Definition);
        if (Window<MerchantPopup>() is { } window)
        {
            // Comes before the search for a note, so that during a sending the player is told to
            // wait even if another matching order is ready.
            if (AwaitPacking(market, window) is { } wait) return wait;
            if (NoteOf(window, goods) is not { } note || !Merchants.IsReadyToComplete(note.GetOrderModel())) return null;
            // The complete button belongs to the order shown in the details, so the right note has
            // to be selected first; otherwise the hand would lead to delivering a different order.
            return window.OrderDetailItem.Order == note.GetOrderModel()
                ? Prompt.Press(window.OrderDetailItem.CompleteButton).Lit(window.OrderDetailItem).Says(BubbleCharacter.Maren, words)
                : Prompt.Press(note.SelectButton).PointingAt(note.Edge).Lit().Says(BubbleCharacter.Maren, TRANSLATION_KEY_SELECT);
        }

        var orders = Model(market)?.Orders;
        // Missing or empty orders still lead to the market, since nothing can be judged from them
        // yet. With orders known, a tap is worthwhile only if a matching one can be completed.
        return orders is not { Count: > 0 } || orders.Any(order => AsksFor(order, goods) && Merchants.IsReadyToComplete(order))
            ? Prompt.Tap(market)
            : null;
    }

    /// <summary>Nothing else can be delivered until the last order is on its way.</summary>
    protected Prompt? AwaitPacking(MapItem market, MerchantPopup window) =>
        Model(market) is { } model && Merchants.IsSending(model)
        ? Prompt.Wait(window).Says(BubbleCharacter.Maren, TRANSLATION_KEY_WAIT)
        : null;

    protected MerchantModel? Model(MapItem market) =>
        Merchants.GetMerchantModel(market.Definition.MapIndex, market.Definition.Id!);

    protected static MerchantOrderItem? NoteOf(MerchantPopup window, params IReadOnlyList<int> goods) =>
        window.GetOrderItems().FirstOrDefault(note => AsksFor(note.GetOrderModel(), goods));

    /// <summary>
    /// Sequence and number count, amounts don't: goods of Wheat, Egg match an order listing Wheat
    /// then Egg, but neither Egg then Wheat nor Wheat alone.
    /// </summary>
    private static bool AsksFor(MerchantOrderModel order, IReadOnlyList<int> goods) =>
        order.Requirements.Select(wanted => wanted.SubType).SequenceEqual(goods);
}

/// <summary>Fill an order, and close the market again.</summary>
public abstract class DeliveryLesson(string lockName, int quest, string words, params IReadOnlyList<int> goods)
    : MerchantLesson(lockName, quest)
{
    protected override Prompt? Next()
    {
        if (Quest != null) return Deliver(words, goods);
        // Asked before the market window, which may still be open at the same time: the reward is
        // claimed first.
        if (Window<AnimatedRewardPopup>() is { ClaimButton.Object.ActiveInHierarchy: true } chest) return Prompt.Answer(chest.ClaimButton);
        // While the lock on closing holds, the player is only asked to wait; the close button is
        // pointed at after that.
        return Window<MerchantPopup>() is not { } window ? null
            : window.CloseLockBin.IsLocked() ? Prompt.Wait(window)
            : Prompt.Press(window.Frame().CloseButton);
    }
}
