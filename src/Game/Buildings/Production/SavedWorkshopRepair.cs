namespace BrindleCove.Game.Buildings.Production;

/// <summary>Puts in order what older versions or other content have left in a save. No goods get lost.</summary>
internal static class SavedWorkshopRepair
{
    /// <param name="model">The workshop.</param>
    /// <param name="stepCount">How often it can be improved.</param>
    public static void Repair(ProductionModel model, int stepCount)
    {
        model.Stage = Math.Clamp(model.Stage, 0, stepCount);

        // Older versions went on counting what the last step had cost: a new one would have given it back.
        if (model.Stage == stepCount) model.SetPartialProgressData(new());
        foreach (var slot in model.Slots.Where(slot => slot.IsOccupied && slot.ResourceItemType == 0))
        {
            App.Log(LogKind.Error, "Invalid productionSlotModel is for: " + model.MapItemDefinitionId);
            LogManager.sendLogErrorEvent(
                "Invalid production slot", LogPriority.HIGH, nameof(ProductionManager), "CheckProductionModelValidity",
                new Dictionary<string, object?>
                {
                    ["SlotId"] = slot.Id,
                    ["ProducingStartOrder"] = slot.ProducingStartOrder,
                    ["MapIndex"] = model.MapIndex
                });
            slot.Reset();
        }

        // Older versions counted down too far.
        var order = 1;
        foreach (var slot in model.Slots.Where(slot => slot.IsOccupied).OrderBy(slot => slot.ProducingStartOrder).ToList())
            slot.ProducingStartOrder = order++;
    }
}
