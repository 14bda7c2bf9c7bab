/*
 * Plays one game up to a quest, jumps to the same quest in another, and prints each lasting thing
 * in which the two differ. Play and Jump each start their own game and hand it to Look, which
 * turns its state into names with numbers. Compare lays the two tables side by side and fails if
 * the jumped game has less of anything. What Look records must therefore be a number of which more
 * is better or equal, under a name that comes out the same in both games.
 */
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak;

/// <summary>Lays what somebody has who jumped to a quest of the cove beside what one has who played up to there.</summary>
internal static class JumpedSave
{
    private const int MostMinutes = 600;

    public static bool Compare(int quest)
    {
        var (played, jumped) = (Play(quest), Jump(quest));
        var lacks = 0;
        Console.WriteLine("thing                                    played  jumped");
        // Goes through the names of both games, since a thing may be known to one alone. A missing
        // name counts as 0: a quest finished only in the played game stands as 1 against 0 and is
        // a lack.
        foreach (var thing in played.Keys.Union(jumped.Keys).Order(StringComparer.Ordinal))
        {
            var (before, after) = (played.GetValueOrDefault(thing), jumped.GetValueOrDefault(thing));
            if (before == after) continue;
            // Where the jumped game has more, the line is printed too, but it isn't counted.
            Console.WriteLine($"{thing,-40} {before,6}  {after,6}{(after < before ? "  lacks" : "")}");
            if (after < before) lacks++;
        }

        return lacks == 0;
    }

    private static Dictionary<string, int> Play(int quest)
    {
        using var game = TestGame.Start();
        var (player, story) = (new PatientPlayer(game), game.Get<IStoryQuestManager>());
        // Ends as soon as the quest is active, so that it is compared before it is done, as after
        // a jump. Being finished counts as well, because five more units of play may carry the
        // player past it. An error or 600 minutes also end it.
        for (var start = Time.RealNow; Time.RealNow - start < MostMinutes * 60 && !story.IsActive(quest) && !story.IsFinished(quest)
            && !game.Errors.Any();) player.Play(5);
        while (game.Get<MapLoadManager>().GetActiveMapIndex() != MapTypeHelper.BaseMapIndex && !game.Errors.Any()) player.Play(10);
        // Look reads the active map, so the player has been left to play on until the base map was
        // the active one again.
        return Look(game);
    }

    private static Dictionary<string, int> Jump(int quest)
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(quest);
        return Look(game);
    }

    /// <summary>All that lasts. Goods and money come and go.</summary>
    private static Dictionary<string, int> Look(TestGame game)
    {
        var things = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapDefinitionsRawData.MapItemDefinitions;
        var (ruins, upgrades, ships, stables, ports) =
            (game.Get<IRestorationManager>(), game.Get<IBuildingUpgradeManager>(), game.Get<ISailManager>(),
                game.Get<IAnimalBuildingManager>(), game.Get<ICargoPortManager>());
        var seen = new Dictionary<string, int>
        {
            ["level"] = game.Get<LevelManager>().GetLevel(),
            ["storage"] = game.Get<IInventoryStageManager>().CurrentStage,
            ["lamp"] = game.Get<IEnergyCapacityManager>().Stage,
            ["most energy"] = game.Get<IEnergyCapacityManager>().GetEnergyCapacity(),
        };
        foreach (var decoration in game.Get<IDecorationManager>().GetAllDecorationItemModels())
            seen[$"decoration {decoration.Type}"] = decoration.TotalCount;
        foreach (var quest in game.Get<IStoryQuestManager>().GetFinishedQuestsIds()) seen[$"quest {quest}"] = 1;
        // The state of an expedition is compared by its number, so a lower one in the jumped game
        // counts as a lack.
        foreach (var island in game.Get<MapInfoManager>().GetAllPlayableTemplateNames())
            seen[$"island {island}"] = (int)game.Get<IExpeditionManager>().GetExpeditionState(island);
        foreach (var thing in things)
        {
            // The position belongs to the name, so two buildings of one kind stay apart. It also
            // means that a building standing elsewhere in the other game is another thing.
            var name = $"{thing.ItemSubType} {thing.Rect.Position}";
            // An unmended ruin is written down as 0, which compares the same as a ruin that isn't
            // there.
            if (ruins.IsRestorableMapItem(thing)) seen["mended " + name] = ruins.IsRestorationFinished(thing) ? 1 : 0;
            if (upgrades.GetIUpgradeableBuildingManager(thing.ItemType) != null) seen["stage of " + name] = upgrades.GetUpgradeStage(thing);
            if (thing.ItemType == MapItemType.SailBuilding) seen["stage of " + name] = ships.GetStage(thing);
            if (thing.ItemType.IsAnimalBuilding()) seen["animals in " + name] = stables.GetSlotModels(thing).Count;
            // Berths without a purchased ship don't count: three berths with one ship give 1.
            if (thing.ItemType == MapItemType.CargoPortBuilding)
                seen["ships at " + name] = ports.GetSlotModels(thing).Count(berth => berth.IsVehiclePurchased);
        }

        // This table is keyed by position and may name one thing several times, hence Distinct.
        // Beds are then counted by kind without their positions, so it doesn't matter where each
        // game has laid them.
        var all = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByRectPositions.Values.Distinct();
        foreach (var beds in all.Where(thing => thing.ItemType == MapItemType.FarmBuilding).GroupBy(bed => bed.ItemSubType))
            seen["beds: " + beds.Key] = beds.Count();
        return seen;
    }
}
