using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Home;

// The first hours in the cove, in the order of the story.

public sealed class BaseFirstClearTutorial() : QuestHintLesson(nameof(BaseFirstClearTutorial), 1135);
public sealed class FarmCollectTutorial() : HarvestLesson(nameof(FarmCollectTutorial), 12, "tutorial.step.farm.collect");
public sealed class FarmPlantTutorial() : SowingLesson(nameof(FarmPlantTutorial), 17, "tutorial.step.farm.plant");

/// <summary>The market lies in the fog.</summary>
public sealed class FindMerchantTutorial() : FarWayLesson(nameof(FindMerchantTutorial), 15);

/// <summary>The first order. Then the next one shows what to do when something is missing.</summary>
public sealed class MerchantDeliverTutorial() : MerchantLesson(nameof(MerchantDeliverTutorial), 14), IOrderChoiceLesson
{
    private const string TRANSLATION_KEY_DELIVER = "tutorial.step.merchant.deliver";
    private const string TRANSLATION_KEY_HINT = "tutorial.step.merchant.hint";

    protected override Prompt? Next()
    {
        if (Quest != null) return Deliver(TRANSLATION_KEY_DELIVER, Wheat);
        if (Window<MerchantPopup>() is not { } window) return null;
        if (Find(MapItemType.MerchantBuilding) is { } market && AwaitPacking(market, window) is { } wait) return wait;
        var stall = window.OrderDetailItem;
        var isStallFree = stall.Object.ActiveInHierarchy // it makes room for a film that the player has chosen
            && window.GetOrderItems().All(note => note.GetOrderModel() != stall.Order);
        if (isStallFree) return ChooseNext(window);
        var hint = stall.RequirementItems.Select(row => row.Parts.HintButton).FirstOrDefault(button => button.Object.ActiveInHierarchy);
        return hint == null
            ? null // whoever is chosen can be served, or it is that film
            : Prompt.Press(hint).Lit(stall).Says(BubbleCharacter.Maren, TRANSLATION_KEY_HINT);
    }

    /// <summary>The player has just learned to do that themselves. From then on their own choice counts.</summary>
    private Prompt ChooseNext(MerchantPopup window)
    {
        if (window.GetOrderItems().FirstOrDefault(note => !Merchants.IsReadyToComplete(note.GetOrderModel())) is not { } note)
            return Prompt.Press(window.Frame().CloseButton);
        Later(0, () => note.SetSelection(true, isAutoSelected: false));
        return Prompt.Wait(window);
    }
}

/// <summary>Eggs for Pella, and with them the first chest.</summary>
public sealed class MerchantEggTutorial()
    : DeliveryLesson(nameof(MerchantEggTutorial), EggOrders.ForPella, "tutorial.step.merchant.egg.deliver", Egg);
