using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class MenderTests
{
    /// <summary>Whoever was to put the last hand to it isn't on the island any more, and no scene could begin before they had.</summary>
    [Fact]
    public void A_house_is_whole_although_a_scene_has_taken_its_mender_away()
    {
        using var trade = new TradeGame();
        var (restorations, characters) = (trade.Get<IRestorationManager>(), trade.Get<ICharacterManager>());
        var coop = trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId[TradeGame.Coop];
        while (!restorations.IsWhole(coop)) Assert.True(restorations.FinishRestorationStage(coop, payRequirementsImmediately: false));
        trade.Whole.Frames(3);
        var house = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(coop.Rect.Position);
        Assert.True(RestorableItemBehaviour.IsRisingIn(house));
        characters.DespawnCharacter(characters.GetCharacterController("Arlen")!.GetModel());
        trade.Whole.Seconds(12);
        Assert.False(RestorableItemBehaviour.IsRisingIn(house));
        Assert.False(trade.Get<ICutscenePlayQueue>().PlayLockBin.IsLocked());
        Assert.Empty(trade.Whole.Errors);
    }
}
