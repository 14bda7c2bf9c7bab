/*
 * Adds event maps to a list of four ordinary ones, changes one and removes it again. Event maps
 * can be looked up by name but must stay out of the playable ones.
 */
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map;

public class MapInfoTests
{
    [Fact]
    public void Maps_of_events_join_the_journey_without_being_a_part_of_it()
    {
        // The order matters: GardensOfGold comes after TreasureIsland although its number is
        // lower, and Somewhere, with 0, comes last without counting as playable.
        using var game = new IslandGame([new("Base", 1), new("TreasureIsland", 3), new("GardensOfGold", 2), new("Somewhere", 0)]);
        var infos = game.Get<MapInfoManager>();

        infos.InitMapData("Event_Summer", new() { EnergyMultiplier = 3 });
        // A second call for the same name replaces the first. Were it added instead, Single would
        // throw below.
        infos.InitMapData("Event_Summer", new() { EnergyMultiplier = 1.5f });
        // Without settings the map still gets an entry, with a multiplier of 1.
        infos.InitMapData("Event_Winter", null);

        Assert.Equal(1.5f, infos.GetAllMapInfos().Single(info => info.TemplateName == "Event_Summer").EnergyMultiplier);
        Assert.Equal(1, infos.GetMapInfo("Event_Winter")!.EnergyMultiplier);
        Assert.DoesNotContain("Event_Summer", infos.GetAllPlayableTemplateNames());
        Assert.Equal("GardensOfGold", infos.GetLastPlayableExpeditionInfo()!.TemplateName); // the last in the list, not the farthest
        infos.RemoveMapData("Event_Summer");
        Assert.Null(infos.GetMapInfo("Event_Summer"));
    }
}
