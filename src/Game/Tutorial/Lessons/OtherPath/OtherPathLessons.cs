using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.OtherPath;

// Whoever begins on the other path learns the same things in another order. The last number of each name is its place in that order
// as it was first planned; the island has changed it a little.

public sealed class AlternativeBaseTutorial_1() : FarWayLesson(nameof(AlternativeBaseTutorial_1), 1123);
public sealed class AlternativeBaseTutorial_2() : FarWayLesson(nameof(AlternativeBaseTutorial_2), 1125);
public sealed class AlternativeBaseTutorial_4() : QuestHintLesson(nameof(AlternativeBaseTutorial_4), 1124);
public sealed class AlternativeBaseTutorial_7() : FarWayLesson(nameof(AlternativeBaseTutorial_7), 1148);

/// <summary>Only a look: who sells here, and what does the first customer want?</summary>
public sealed class AlternativeBaseTutorial_MerchantFirst_3()
    : MerchantLesson("AlternativeMerchantFirstTutorial", 1126), IOrderChoiceLesson
{
    /// <summary>For an order that can't be filled yet.</summary>
    private const string TRANSLATION_KEY_SELECT = "tutorial.alternative.step.merchant.select";
    private const string TRANSLATION_KEY_LOOK = "tutorial.alternative.step.merchant.look";

    /// <summary>Whoever has filled an order knows what they are.</summary>
    public override bool CanActivate() => base.CanActivate()
        && Find(MapItemType.MerchantBuilding) is { } market && Model(market) is not { TotalCompletedCount: > 0 };

    protected override Prompt? Next()
    {
        if (Window<MerchantPopup>() is not { } window)
            return Quest != null && Find(MapItemType.MerchantBuilding) is { } market && IsInReach(market) ? Prompt.Tap(market) : null;
        var withWheat = window.GetOrderItems().FirstOrDefault(note => note.GetOrderModel().Requirements is [{ SubType: Wheat }, _]);
        if (HasSeen(TRANSLATION_KEY_LOOK) || withWheat is not { } note) return Prompt.Press(window.Frame().CloseButton);
        return window.OrderDetailItem.Order == note.GetOrderModel()
            ? Prompt.See(window.OrderDetailItem).Says(BubbleCharacter.Maren, TRANSLATION_KEY_LOOK)
            : Prompt.Press(note.SelectButton).PointingAt(note.Edge).Lit().Says(BubbleCharacter.Maren, TRANSLATION_KEY_SELECT);
    }
}

public sealed class AlternativeBaseTutorial_Plant_5() : SowingLesson("FarmPlantTutorial", 1127, "tutorial.step.farm.plant.alternative");

/// <summary>Compost makes the first beds ripe at once.</summary>
public sealed class AlternativeBaseTutorial_Harvest_6()
    : HarvestLesson("FarmCollectTutorial", 1147, "tutorial.step.farm.collect.alternative")
{
    private const int FirstBeds = 4;

    private bool _hasHelped;

    /// <summary>Beds that were ripe before it began owe nothing to compost.</summary>
    protected override string Words => _hasHelped ? base.Words : "tutorial.step.farm.collect";

    protected override bool CanHelp => GetFarmsByState(FarmState.Producing).Count == FirstBeds && Farms.GetFertilizer().Count >= FirstBeds;

    protected override void Help()
    {
        foreach (var bed in GetFarmsByState(FarmState.Producing)) Farms.UseFertilizer(bed.Definition);
        _hasHelped = true;
    }

    private List<MapItem> GetFarmsByState(FarmState state) => FindBeds(bed => bed.State == state && bed.ResourceItemType == Crop);
}

public sealed class AlternativeBaseTutorial_Restore_8()
    : ErrandLesson("AnimalRestoreChickenTutorial", 1128, buildingWords: "tutorial.step.animal.restore.chicken",
        speaker: BubbleCharacter.Maren);

public sealed class AlternativeBaseTutorial_CompleteOrder_10()
    : DeliveryLesson("MerchantDeliverTutorial", EggOrders.OnOtherPath, "tutorial.step.merchant.deliver", Wheat, Egg);

public sealed class AlternativeBaseTutorial_Production_11() : MillLesson("ProductionTutorial", 1152);

public sealed class AlternativeBaseTutorial_Ship_12_Pre() : SailLesson("SailUpgradeTutorial", 1131);
public sealed class AlternativeBaseTutorial_Ship_12() : DepartureLesson("GoToExpeditionTutorial", 1132);
