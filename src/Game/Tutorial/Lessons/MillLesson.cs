using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// Begin something in the mill and fetch it. Whoever wants offers finishes it for nothing in between, the others are left alone meanwhile.
/// The mill stays open afterwards: it has more to give, and whoever has just got the knack wants to look round.
/// </summary>
public abstract class MillLesson(string lockName, int quest) : GuidedLesson(lockName, quest), IProductionLesson
{
    private const int Feed = GoodsIds.Feed;
    private const string TRANSLATION_KEY_TAP = "tutorial.step.production.tap";
    private const string TRANSLATION_KEY_PRODUCE = "tutorial.step.production.produce";
    private const string TRANSLATION_KEY_SPEEDUP = "tutorial.step.production.speedup";
    private const string TRANSLATION_KEY_CLAIM = "tutorial.step.production.claim";

    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly ProductionProductUIHandler _productUIHandler = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    public int Product => Feed;

    private MapItem? Mill =>
        Find(MapItemType.ProductionBuilding, BuildingTypeConstants.WATERMILL) is { } mill && !IsRuin(mill) ? mill : null;

    protected override Prompt? Next()
    {
        if (Quest == null || !_productionManager.IsReady() || Mill is not { } mill) return null;
        // What waits for its turn has no button
        var slots = _productionManager.GetSlots(mill.Definition).OrderBy(slot => slot.ProducingStartOrder).ToList();
        if (slots.Exists(slot => slot.IsOccupied && slot.ResourceItemType != Feed)) return null;
        var (ready, running) = (slots.Find(slot => slot.State == ProductionSlotState.Complete),
            slots.Find(slot => slot.State == ProductionSlotState.Producing));
        if (Window<ProductionPopup>() is { } window)
        {
            if (ready != null) return PressSlot(window, ready, TRANSLATION_KEY_CLAIM);
            if (running != null) return _gemOffers.AreOn ? PressSlot(window, running, TRANSLATION_KEY_SPEEDUP) : null;
            return CanMakeFeed(mill)
                ? window.ActiveSelectArea.LeadTo(window, Feed, new Spot(window.DragEndArea.Transform))?.Carrying(HandGoods.Production)
                    .Says(BubbleCharacter.Maren, TRANSLATION_KEY_PRODUCE)
                : null;
        }

        if (ready != null && !_gemOffers.AreOn)
            return Prompt.Tap(mill).Says(BubbleCharacter.Maren, TRANSLATION_KEY_CLAIM); // they may be far away by now
        if (ready != null)
            return _productUIHandler.GetCollectUI(mill, ready.Id) is { } call
                ? Prompt.Press(call.Button).Says(BubbleCharacter.Maren, TRANSLATION_KEY_CLAIM)
                : null;
        var canGoOn = running != null ? _gemOffers.AreOn : CanMakeFeed(mill);
        return canGoOn ? Prompt.Tap(mill).Says(BubbleCharacter.Maren, TRANSLATION_KEY_TAP) : null;
    }

    protected override void Begin()
    {
        base.Begin();
        PlaceSignpost(Mill!); // what waits over its roof calls as well
    }

    /// <summary>Also before anybody has opened the mill.</summary>
    private bool CanMakeFeed(MapItem mill) =>
        _buildingInfoManager.GetProductionBuildingInfo(mill.Definition.ItemSubType).Recipes.Exists(recipe => recipe.Product == Feed
            && _productionManager.IsRecipeReady(recipe, mill.Definition));

    private static Prompt? PressSlot(ProductionPopup window, ProductionSlotModel slot, string text) =>
        window.SlotArea.GetSlotItem(slot) is { } item && (item.ClaimButton ?? item.CompleteWithGemButton) is { } button
            ? Prompt.Press(button).Says(BubbleCharacter.Maren, text)
            : null;
}
