using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Buy hens, feed them, take their eggs. Or other animals, in a house of another type.</summary>
public abstract class AnimalLesson(string lockName, params IReadOnlyList<int> quests) : GuidedLesson(lockName, quests), IAnimalLesson
{
    [Inject] protected readonly IAnimalBuildingManager Animals = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    protected virtual string BuildingType => BuildingTypeConstants.POULTRY;

    protected MapItem? Coop => Find(MapItemType.AnimalBuilding, BuildingType) is { } coop && !IsRuin(coop) ? coop : null;

    /// <summary>Whoever can go on there does so: the hens that have just moved in are hungry.</summary>
    protected override void OnLearned()
    {
        if (Window<AnimalPopup>() is { AnimalActionSelectArea.IsWorkLeft: false }) Close<AnimalPopup>();
    }

    /// <summary>None if there is no room, or no money.</summary>
    protected Prompt? Buy(string words)
    {
        if (Coop is not { } coop
            || !Animals.CanPurchaseAnimal(coop,
            _buildingInfoManager.GetAnimalBuildingInfo(coop.Definition.ItemSubType).Recipes[0])) return null;
        if (Window<AnimalPopup>() is not { } window) return Prompt.Tap(coop);
        if (!window.BuyArea.BuyButton.Object.ActiveInHierarchy) return null;
        var prompt = Prompt.Press(window.BuyArea.BuyButton);
        return Animals.GetCurrentAnimalCount(coop.Definition) == 0 ? prompt.Says(BubbleCharacter.Maren, words) : prompt; // once is enough
    }

    /// <summary>None if there is nobody to feed, or no feed.</summary>
    protected Prompt? Feed(string words) =>
        Coop is { } coop && SlotsIn(AnimalState.Waiting) is [var hungry, ..]
            && Animals.GetRecipeOfSlotModel(coop.Definition, hungry) is { } recipe && Animals.IsRecipeReady(recipe)
            ? Give(AnimalState.Waiting, words) is { Window: not null } prompt ? prompt.Carrying(HandGoods.AnimalFeed) : Prompt.Tap(coop)
            : null;

    /// <summary>Honey oats make them quick, then the basket takes what they give.</summary>
    protected Prompt? HurryAndCollect(string oatWords, string basketWords) =>
        (Animals.GetFertilizer().Count > 0 ? Give(AnimalState.Producing, oatWords) : null) ?? Give(AnimalState.ReadyToClaim, basketWords);

    protected List<AnimalSlotModel> SlotsIn(AnimalState state) =>
        Coop is { } coop ? [.. Animals.GetSlotModels(coop.Definition).Where(slot => slot.State == state)] : [];

    /// <summary>Lead basket, feed or honey oats over all who are in the state that it is for.</summary>
    protected Prompt? Give(AnimalState state, string words)
    {
        if (Coop is not { } coop) return null;
        var slots = coop.Behavivours.OfType<AnimalBuildingItemBehaviour>().First().Slots
            .FindAll(slot => slot.GetSlotModel()?.State == state);
        if (slots.Count == 0) return null;
        if (Window<AnimalPopup>() is not { } window) return Prompt.Tap(coop);
        var tool = window.AnimalActionSelectArea.AnimalActionItems.First(item => item.State == state);
        if (tool.DraggableItem.IsDragging) return Prompt.Wait(window);
        return Prompt.Drag(tool, slots.Select(Spot.At)).Says(BubbleCharacter.Maren, words);
    }
}
