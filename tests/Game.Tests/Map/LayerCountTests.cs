/*
 * Checks how a place made of several layers is counted and how its progress is judged. The first
 * test swaps the layers of one barricade before the game starts, then moves the saved clear count
 * forward and reads three counters after each step. The second builds the signal for a walk that
 * has ended and asks the clear data about it before and after a layer is paid for. In both,
 * progress is written straight through the clear data manager, so nobody has to walk.
 */
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Tests.Map;

public sealed class LayerCountTests
{
    private const string Island = "BramsDen";
    private const string Barricade = "MultipleItems_Barricade_4_1";
    private static readonly MapItemTypeTuple Cobbles = new(MapItemType.Rock, "Cobbles");

    /// <summary>One thing stands there after the other, and quests may ask for each of them.</summary>
    [Fact]
    public void Quests_know_which_layers_are_done()
    {
        // The content has to change before the game starts. Cobbles come first and last, so a
        // counter that looked only at the current layer could not reach the 2 expected at the
        // start.
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Island, content =>
            content.ChangeMap(Island, map => map.MultipleItemDefinitionById[Barricade].SubItemTypeTuples =
                [Cobbles, new(MapItemType.Encounter, "Seal"), new(MapItemType.RestorableBuilding, "CampTent"), Cobbles])));
        var (counter, clears) = (game.Get<ISubItemCounter>(), game.Get<MapClearDataManager>());
        var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapDefinitionsRawData;
        var place = map.MapItemDefinitionsById[Barricade];
        var counts = new List<(int CobblesLeft, int Healed, int Mended)> { Count() };
        for (var done = 1; done <= 3; done++)
        {
            // The clear count is the total of finished layers, not a step to add, so the loop
            // passes 1, 2 and 3.
            clears.ResetPartiallyClearedData(place, spentEnergy: 0, clearCount: done);
            counts.Add(Count());
        }

        // The fourth layer is the last, so the place is cleared as a whole. The healed seal and
        // the mended tent must still count afterwards, which gives (0, 1, 1).
        clears.ClearItem(place);
        counts.Add(Count());
        Assert.Equal([(2, 0, 0), (1, 0, 0), (1, 1, 0), (1, 1, 1), (0, 1, 1)], counts);

        (int, int, int) Count() => (counter.GetUnclearedBasicItemsCount(map, Cobbles),
            counter.GetCompletedEncountersCount(map, "Seal"), counter.GetFinishedRestorablesCount(map, "CampTent"));
    }

    /// <summary>The save knows a place by its layers before anybody has paid for the next one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_turns_back_before_a_layer_has_done_nothing(int layersDone)
    {
        using var game = TestGame.Start(options => options.Island = Island);
        var clears = game.Get<MapClearDataManager>();
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var place = map.MapDefinitions.MapItemDefinitionsById[Barricade];
        // With 1, the save already knows the place before the walk begins, so an existing record
        // alone must not pass for something done.
        if (layersDone > 0) clears.ResetPartiallyClearedData(place, spentEnergy: 0, layersDone);
        // The item is created after the reset and so belongs to the layer that is due now. The
        // same signal is asked about twice, so the change from false to true can only come from
        // the save.
        var left = new MapItemRemoveProcessEndedSignal(map.MapItemsController.CreateMapItem(place), null, IsCompletelyRemoved: false);
        Assert.False(clears.HasDoneSomething(left));
        clears.PartiallyRemoveMapItem(place, energy: 1, []);
        Assert.True(clears.HasDoneSomething(left));
    }
}
