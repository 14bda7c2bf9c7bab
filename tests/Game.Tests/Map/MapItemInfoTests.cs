/*
 * Checks the arithmetic behind prices and rewards: payments in parts, chests that depend on the
 * energy in hand, and multipliers from content, server and buffs. The first two need no game. The
 * others start a small one, and where a chest depends on the island, that map has to be loaded
 * first.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Map;

public class MapItemInfoTests
{
    [Theory]
    [InlineData(4, 3, 3)]
    [InlineData(1, 1, 8)]
    [InlineData(9, 1)]
    [InlineData(10)]
    public void Payments_in_parts_give_exactly_the_whole_reward(params int[] payments)
    {
        var info = new MapItemInfo { BaseRewards = [new(ExchangeType.Score, ScoreType.Coin, 100), new(ExchangeType.ResourceItem, 30, 3)] };
        var record = new PartiallyClearedPosition("tree");
        var owed = payments.Sum();
        foreach (var payment in payments)
        {
            // The share is worked out from what is still owed and what the record already holds,
            // so both change only afterwards. For 4, 3, 3 the amounts owed are 10, 6 and 3, and
            // the last payment covers all that is left, so rounding loses nothing.
            record.AddRewards(info.GetPartialBaseRewards(owed, payment, record));
            record.SpentEnergy += payment;
            owed -= payment;
        }

        Assert.Equal([100, 3], record.PartiallyGivenBaseRewards.Select(reward => reward.Value));
    }

    /// <summary>
    /// The base is 20. With no energy it gives 300 %, which is 60, and from 10000 on 50 %, which is
    /// 10. At 1000 it is 35, midway between those; 5500 lies midway to 10000, and 22.5 becomes 23.
    /// </summary>
    [Theory]
    [InlineData(0, 60)]
    [InlineData(1000, 35)]
    [InlineData(5500, 23)]
    [InlineData(10000, 10)]
    [InlineData(20000, 10)]
    public void A_dynamic_chest_gives_more_to_those_who_have_little(int energy, int reward) =>
        Assert.Equal(reward, new DynamicChestBalance(1000, 10000, 50, 300).GetEnergy(20, energy));

    [Fact]
    public void Clearing_costs_more_on_dear_islands_and_less_with_a_buff()
    {
        using var game = new IslandGame(
            [new SmallIsland("Base").With(MapItemType.Tree, "Pine", 3, 4)],
            content: content => content.Add("collections", new() { ["MapInfos"] = """{"Maps":[{"TemplateName":"Base","EnergyMultiplier":1.5}]}""" }));
        var (infos, tree) = (game.Get<MapItemInfoManager>(), new MapItemDefinition("Base", MapItemType.Tree, "Pine", new(3, 4, 1, 1)));

        Assert.Equal((15, 15), (infos.GetItemEnergyRequirement(tree), infos.GetItemEnergyRequirementNonBuffed(tree)));
        game.Buff = 0.25f;
        // The buff takes a quarter off 15, and 11.25 is rounded up to 12. The price without the
        // buff stays as it was.
        Assert.Equal((12, 15), (infos.GetItemEnergyRequirement(tree), infos.GetItemEnergyRequirementNonBuffed(tree)));
        game.Buff = 25; // somebody has meant 25 %
        // Taking 25 times the price off would give less than nothing, so the price stops at 0.
        Assert.Equal(0, infos.GetItemEnergyRequirement(tree));
    }

    [Fact]
    public void The_server_can_change_prices_and_chests_of_single_islands()
    {
        using var game = new IslandGame([new SmallIsland("Base").With(MapItemType.Tree, "Pine", 3, 4)], content: content => content
            .Add("resources", new()
            {
                ["OfflineStart/Firebase_Remote_Configs"] =
                    """{"map_energy_multipliers":"{\"Base\":2,\"Tutorial\":0}","map_chest_energy_reward_multipliers":"{\"Base\":1.5}"}""",
            })
            .Add("collections", new() { ["MapInfos"] = """{"Maps":[{"TemplateName":"Base","EnergyMultiplier":1.5},{"TemplateName":"Tutorial","EnergyMultiplier":1.5}]}""" }));
        var infos = game.Get<MapItemInfoManager>();
        var chest =
            new MapItemInfo
            {
                Type = MapItemType.Chest,
                BaseRewards = [new(2, ScoreType.Coin, 7), new(2, ScoreType.Energy, 5), new(2, ScoreType.Energy, 5)]
            };

        // The pine costs 10 by itself. The server's 2 takes the place of the 1.5 from the content,
        // since both together would give 30.
        Assert.Equal(20, infos.GetItemEnergyRequirement(new("Base", MapItemType.Tree, "Pine", new(3, 4, 1, 1))));
        Assert.Equal(10, infos.GetItemEnergyRequirement(new("Tutorial", MapItemType.Tree, "Pine", new(3, 4, 1, 1)))); // 0 counts as 1
        Assert.Equal([7, 5, 5], infos.GetItemFilteredRewards(chest).Select(reward => reward.Value)); // nobody is on an island yet
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        // The multiplier reaches only the first energy reward: 5 times 1.5 is 7.5 and becomes 8.
        // Coins and the second energy reward stay as they are.
        Assert.Equal([7, 8, 5], infos.GetItemFilteredRewards(chest).Select(reward => reward.Value));
    }

    /// <summary>
    /// The same buff of 0.5 leaves the 5 energy alone on Base and raises it to 7.5 on the event
    /// island, which becomes 8. Coins stay at 7 on both.
    /// </summary>
    [Theory]
    [InlineData("Base", 5)]
    [InlineData("Event_KiteHill", 8)]
    public void A_wind_fills_chests_only_on_islands_of_the_calendar(string island, int energy)
    {
        using var game = new IslandGame([new("Base"), new("Event_KiteHill", 2)]);
        game.Run(game.Get<MapLoadManager>().LoadMap(island));
        game.Buff = 0.5f;

        var chest = new MapItemInfo { Type = MapItemType.Chest, BaseRewards = [new(2, ScoreType.Coin, 7), new(2, ScoreType.Energy, 5)] };

        Assert.Equal([7, energy], game.Get<MapItemInfoManager>().GetItemFilteredRewards(chest).Select(reward => reward.Value));
    }

    /// <summary>
    /// Slots and altered places get an info without any content: a slot answers with Main whatever
    /// its name, an altered place with its own name. A tree or rock that is not known gives null
    /// instead of throwing.
    /// </summary>
    [Fact]
    public void Places_for_something_else_need_no_content()
    {
        using var game = new IslandGame([new SmallIsland("Base")]);
        var infos = game.Get<MapItemInfoManager>();

        Assert.Equal("Main", infos.GetInfo(MapItemType.DecorationSlot, "Pond")!.SubType);
        Assert.Equal("Gate", infos.GetInfo(MapItemType.RemoteAltered, "Gate")!.SubType);
        Assert.Null(infos.GetInfo(MapItemType.Tree, "Unknown"));
        Assert.Null(infos.GetInfo(MapItemType.Rock, "Granite"));
    }
}
