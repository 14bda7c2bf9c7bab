using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>Puts in order what older versions or other content have left in a save. No goods get lost.</summary>
internal static class SavedWorkshopRepair
{
    /// <param name="model">The workshop.</param>
    /// <param name="steps">In which it can be improved.</param>
    /// <param name="payments">Gives back what was handed over for a step that is gone.</param>
    public static void Repair(ProductionModel model, IReadOnlyList<BuildingUpgradeInfo> steps, PartialProgressManager payments)
    {
        model.Stage = Math.Clamp(model.Stage, 0, steps.Count);
        if (model.Stage == steps.Count && model.PartialProgressModel is { } parts)
        {
            // Older versions went on counting what the last step had cost, and that is spent.
            if (!parts.Counts(steps.LastOrDefault()?.RequiredItems)) payments.GiveBack(parts);
            model.SetPartialProgressData(new());
        }

        foreach (var slot in model.Slots.Where(slot => slot.IsOccupied && slot.ResourceItemType == 0))
        {
            App.Log(LogKind.Error, "Invalid productionSlotModel is for: " + model.MapItemDefinitionId);
            LogManager.sendLogErrorEvent(
                "Invalid production slot", LogPriority.HIGH, nameof(ProductionManager), "CheckProductionModelValidity",
                new Dictionary<string, object?>
                {
                    ["SlotId"] = slot.Id,
                    ["ProducingStartOrder"] = slot.ProducingStartOrder,
                    ["ResourceItemType"] = slot.ResourceItemType,
                    ["MapIndex"] = model.MapIndex,
                });
            slot.Reset();
        }

        // Older versions counted down too far.
        var order = 1;
        foreach (var slot in model.Slots.Where(slot => slot.IsOccupied).OrderBy(slot => slot.ProducingStartOrder).ToList())
            slot.ProducingStartOrder = order++;
    }
}
