using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Fill an order of the market.</summary>
public abstract class MerchantLesson(string lockName, int quest) : GuidedLesson(lockName, quest)
{
    protected const int Wheat = 80;
    protected const int Egg = 140;
    private const string SelectWords = "tutorial.step.merchant.select";

    [Inject] protected readonly IMerchantManager Merchants = null!;

    /// <summary>It closes with the window, which stays open for a look round after the delivery.</summary>
    protected override bool IsOver => Quest == null && !Popups.IsAnyPopupOpen() && !IsCelebrated;

    /// <summary>Open the market, choose the order that asks for this alone, and hand it over. None if the goods are missing.</summary>
    protected Prompt? Deliver(int goods, string words)
    {
        if (Find(MapItemType.MerchantBuilding) is not { } market || IsRuin(market)) return null;
        Merchants.CheckInitial(market.Definition);
        if (Window<MerchantPopup>() is { } window)
        {
            if (NoteOf(window, goods) is not { } note || !Merchants.IsReadyToComplete(note.GetOrderModel())) return null;
            return window.OrderDetailItem.Order == note.GetOrderModel()
                ? Prompt.Press(window.OrderDetailItem.CompleteButton).Lit(window.OrderDetailItem).Says(BubbleCharacter.Maren, words)
                : Prompt.Press(note.SelectButton).Lit(note).Says(BubbleCharacter.Maren, SelectWords);
        }

        var orders = Model(market)?.Orders;
        return orders is not { Count: > 0 } || orders.Any(order => AsksOnlyFor(order, goods) && Merchants.IsReadyToComplete(order)) ? Prompt.Tap(market) : null;
    }

    protected MerchantModel? Model(Map.Items.MapItem market) => Merchants.GetMerchantModel(market.Definition.MapIndex, market.Definition.Id!);

    protected static MerchantOrderItem? NoteOf(MerchantPopup window, int goods) =>
        window.GetOrderItems().FirstOrDefault(note => AsksOnlyFor(note.GetOrderModel(), goods));

    private static bool AsksOnlyFor(MerchantOrderModel order, int goods) => order.Requirements is [var only] && only.SubType == goods;
}
