/*
 * Guides the player through feeding the fish and skipping their rest. Next works out one prompt
 * from the furnace model, the prize timer, the inventory and the open window, so this class keeps
 * no step counter: a step follows from the state the last one left behind. IsOver holds the lesson
 * after the quest is done while the window still shows a prize or a rest that can be skipped.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>Corn and bait for the fish. Whoever wants offers skips their first rest for nothing.</summary>
public sealed class FurnaceTutorial() : GuidedLesson(nameof(FurnaceTutorial), QUEST_ID), IFurnaceLesson
{
    private const int QUEST_ID = 37;
    private const int Corn = GoodsIds.Corn;
    /// <summary>
    /// Corn and Bait have to be constants, since the switch in HasFood matches on them as patterns.
    /// </summary>
    private const int Bait = GoodsIds.Bait;
    private const string TRANSLATION_KEY_TAP_TO_ITEM_INFO = "tutorial.step.furnace.v2.tap.to.item.info";
    private const string TRANSLATION_KEY_TAP_INFO = "tutorial.step.furnace.v2.tap.info";
    private const string TRANSLATION_KEY_COOLDOWN_SKIP_INFO = "tutorial.step.furnace.v2.cooldownSkip.info";

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    protected override Prompt? Next()
    {
        if (Cabin is not { } cabin || IsRuin(cabin)) return null;
        // Progress above zero means the first food is in, and bait is asked for instead of corn. A
        // missing model counts as not fed.
        var isFed = _furnaceManager.GetFurnaceModel(cabin.Definition) is { Progress: > 0 };
        var isResting = _furnaceManager.IsPrizeTimerExist(cabin.Definition.MapIndex, cabin.Definition.Id!);
        var window = Window<ZoomedFurnacePopup>();
        // Stands before any look at the quest, so a waiting prize holds the lesson even when the
        // quest is done.
        if (window is { IsPrizeWaiting: true }) return Prompt.Wait(window);
        if (isResting && !_gemOffers.AreOn) return null;
        // A rest that gets this far can be skipped, as the line above has left if offers are off.
        // It is reason enough to open the window without any food.
        if (window == null) return Quest != null && (isResting || HasFood(cabin, isFed)) ? Prompt.Tap(cabin) : null;
        if (isResting)
        {
            var skip = window.HomeScreen.CooldownState.SkipGemButton;
            return skip.Object.ActiveInHierarchy ? Say(Prompt.Press(skip), TRANSLATION_KEY_COOLDOWN_SKIP_INFO) : Prompt.Wait(window);
        }

        // With an empty cabin, 4 corn and 6 bait, HasFood reports 1 corn and 6 bait; once fed,
        // corn counts as 0.
        if (Quest == null || !HasFood(cabin, isFed) || FoodIn(window, isFed ? Bait : Corn) is not { } food) return null;
        if (food.DraggableItem.IsDragging) return Prompt.Wait(window);
        return isFed
            ? Say(Prompt.Press(food), TRANSLATION_KEY_TAP_INFO)
            : Say(Prompt.Drag(food, new Spot(window.DropZone.Transform)), TRANSLATION_KEY_TAP_TO_ITEM_INFO);
    }

    /// <summary>The window stays until the catch is taken, and until the fish are awake again, if somebody can wake them.</summary>
    protected override bool IsOver => Quest == null && (Window<ZoomedFurnacePopup>() is { } window
        ? Popups.CurrentPopup == window && !window.IsPrizeWaiting && !(window.IsResting && _gemOffers.AreOn)
        : !Popups.IsAnyPopupOpen() && !IsCelebrated);

    protected override void OnLearned() => Close<ZoomedFurnacePopup>();

    /// <summary>
    /// Null if the manager names no cabin or the map has none of that subtype; Next then shows
    /// nothing.
    /// </summary>
    private MapItem? Cabin =>
        _furnaceManager.GetFishingFurnaceMapItemDefinition() is { } cabin ? Find(MapItemType.FurnaceBuilding, cabin.ItemSubType) : null;

    /// <summary>For a whole catch: one corn, if the cabin is empty, and then only bait.</summary>
    private bool HasFood(MapItem cabin, bool isFed) => Held(isFed ? Bait : Corn) > 0 && _furnaceManager.IsEnoughForLesson(
        cabin.Definition, food => food switch { Bait => Held(Bait), Corn when !isFed => 1, _ => 0 });

    private int Held(int item) => _inventoryManager.GetValue(ExchangeType.ResourceItem, item);

    private static FurnaceIngredientItem? FoodIn(ZoomedFurnacePopup window, int type) =>
        window.HomeScreen.IngredientSelectArea.GetIngredientItems().Find(item => item.GetIngredientInfo().Type == type);

    private static Prompt Say(Prompt prompt, string text) => prompt.Says(BubbleCharacter.Maren, text);
}
