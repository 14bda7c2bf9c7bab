/*
 * Checks the cheats that change scores, goods, decorations, levels and storage. Tests fetch an
 * entry with Cheat, fill in its arguments, then apply it or press a button, and compare the game's
 * counts. Much depends on the arguments outliving a single call: an entry keeps what was typed or
 * loaded earlier, and these tests make sure that such old values don't overwrite newer ones.
 * Amounts out of range are either refused with an ArgumentException or held at a bound, depending
 * on the entry.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Tools.Cheats.Entries.Economy;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class EconomyEntryTests
{
    [Fact]
    public void Counts_are_set_or_raised()
    {
        using var game = Start();
        var scores = game.Cheat<CheatScores>();
        scores.SetIntArgument("Coin", 20);
        scores.ApplyCheat();
        // Only the coins were typed in, so the 30 gems of the start must survive the applying.
        Assert.Equal((20, 30), (Coins(game), game.Count(ExchangeType.Score, ScoreType.Gem)));

        scores.Choose("Action", "Increase");
        // Changing the action clears the numbers; otherwise the 20 that was meant as a total would
        // be added on top.
        Assert.Equal(0, scores.GetIntArgument("Coin"));
        scores.SetIntArgument("Coin", 5);
        scores.SetIntArgument("Gem", -5);
        scores.ApplyCheat();
        // 20 + 5 gives 25 coins, while the -5 is not taken off the gems: raising doesn't lower a
        // count.
        Assert.Equal((25, 30), (Coins(game), game.Count(ExchangeType.Score, ScoreType.Gem)));

        var goods = game.Cheat<CheatResourceItem>();
        ((CheatArgumentString)goods.argumentDictionary["string_ID"]).OnInputChangeCallback!("80");
        // Calling the listener stands for typing the ID, which loads the current count into Value.
        Assert.Equal(game.Count(80), goods.GetIntArgument("Value"));
        goods.SetIntArgument("Value", 7);
        goods.ApplyCheat();
        Assert.Equal(7, game.Count(80));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_pins_their_scores_and_plays_on_keeps_what_they_earn_when_one_is_set()
    {
        using var game = Start();
        var (scores, coins) = (game.Cheat<CheatScores>(), Coins(game));
        // Earned after the entry was prepared, so the coins it read then are now 50 too low.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Coin, 50), 0);
        // The array is built before the loop, so its second number is the count of gems at the
        // start. The passes set gems to 77 and then back, and a return to the number first shown
        // must be written too. The coins have to stay at coins + 50 in both.
        foreach (var gems in (int[])[77, game.Count(ExchangeType.Score, ScoreType.Gem)])
        {
            scores.SetIntArgument("Gem", gems);
            scores.ApplyCheat();
            Assert.Equal((coins + 50, gems), (Coins(game), game.Count(ExchangeType.Score, ScoreType.Gem)));
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Decorations_of_the_first_category_can_be_had_at_once()
    {
        using var game = Start();
        var decorations = game.Cheat<CheatDecoration>();
        // The option's text begins with the ID, which ends at the first hyphen.
        var chosen = int.Parse(decorations.GetDropdownArgument("Item")!.Split('-')[0], CultureInfo.InvariantCulture);
        var before = game.Count(ExchangeType.DecorationItem, chosen);
        decorations.SetIntArgument("Value", 2);
        decorations.ApplyCheat();
        Assert.Equal(before + 2, game.Count(ExchangeType.DecorationItem, chosen));
        decorations.SetIntArgument("Value", -1);
        Assert.Throws<ArgumentException>(decorations.ApplyCheat); // they are kept for good
        Assert.Empty(game.Errors);
    }

    /// <summary>Else the storage would be emptied of what was chosen the last time.</summary>
    [Fact]
    public void Goods_are_only_changed_while_they_are_shown()
    {
        using var game = Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 80, 7);
        var goods = game.Cheat<CheatResourceItem>();
        goods.Choose("Category", "Farm");
        FindById("80");
        goods = game.Cheat<CheatResourceItem>(); // chosen from the list once more: it shows none again
        // Nothing is shown after the new preparation, so neither applying nor the category button
        // may touch the 7.
        goods.ApplyCheat();
        goods.Press("Set value of every item in category");
        Assert.Equal(7, game.Count(80));

        FindById("80");
        // This text is no number, so the entry must let go of item 80, or the 3 would be written
        // to it.
        FindById("80 apples");
        goods.SetIntArgument("Value", 3);
        goods.ApplyCheat();
        goods.Choose("Category", "Farm");
        // Going back to None must also forget Farm, or the button would set its goods to 3.
        goods.Choose("Category", "None");
        goods.SetIntArgument("Value", 3);
        goods.Press("Set value of every item in category");
        Assert.Equal(7, game.Count(80));

        // Reads goods at the time of the call, and so follows the variable when it is assigned
        // again.
        void FindById(string text) => ((CheatArgumentString)goods.argumentDictionary["string_ID"]).OnInputChangeCallback!(text);
    }

    /// <summary>Their experience goes along, or the next tree would lead them back.</summary>
    [Fact]
    public void Whoever_is_put_on_another_level_stays_there()
    {
        using var game = Start();
        var cheat = game.Cheat<CheatLevel>();
        // First up to 9, then down to 3, as experience has to be lowered along with the level too.
        foreach (var level in (int[])[9, 3])
        {
            cheat.SetIntArgument("Level", level);
            cheat.ApplyCheat();
            // A single point makes the game reckon with the experience again, which would reveal a
            // total that belongs to another level.
            game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 1), 0);
            Assert.Equal(level, game.Get<LevelManager>().GetLevel());
        }

        cheat.SetIntArgument("Level", 0);
        Assert.Throws<ArgumentException>(cheat.ApplyCheat);
        Assert.Empty(game.Errors);
    }

    /// <summary>Their sum couldn't be counted at the next start, which would never end.</summary>
    [Fact]
    public void Nobody_gets_more_goods_than_a_player_can_hold()
    {
        using var game = Start();
        var goods = game.Cheat<CheatResourceItem>();
        goods.SetIntArgument("Value", 200_000_000);
        // An amount this large is refused outright, while the smaller ones below are held at the
        // bounds.
        Assert.Throws<ArgumentException>(() => goods.Press("Set value of every item"));
        goods.SetIntArgument("Value", 40_000);
        goods.Press("Add value to every item");
        goods.Press("Add value to every item");
        // Twice 40,000 would be 80,000, but the count stops at 50,000. Taking 60,000 from that
        // would leave -10,000, and it stops at 0.
        Assert.Equal(50_000, game.Count(80));
        goods.SetIntArgument("Value", -60_000);
        goods.Press("Add value to every item");
        Assert.Equal(0, game.Count(80));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_holds_less_than_nothing_or_than_their_level_began_with()
    {
        using var game = Start();
        var level = game.Cheat<CheatLevel>();
        // At level 9 the experience has a lower bound above zero, which the 0 further down can run
        // into.
        level.SetIntArgument("Level", 9);
        level.ApplyCheat();
        var (coins, experience) = (Coins(game), game.Count(ExchangeType.Score, ScoreType.Experience));

        var scores = game.Cheat<CheatScores>();
        scores.SetIntArgument("Coin", -5);
        Assert.Throws<ArgumentException>(scores.ApplyCheat);
        Assert.Equal(coins, Coins(game));
        scores.SetIntArgument("Coin", 5);
        scores.SetIntArgument("Experience", 0);
        scores.ApplyCheat();
        // The coins are set to 5 as asked, while the experience stays where level 9 began instead
        // of falling to 0. No exception is thrown for it, unlike for the negative coins.
        Assert.Equal((5, experience), (Coins(game), game.Count(ExchangeType.Score, ScoreType.Experience)));

        var storage = game.Cheat<CheatInventory>();
        storage.SetIntArgument("Inventory Stage", 0);
        storage.Press("Apply Stage");
        Assert.True(game.Get<MainInventoryCapacityController>().Capacity > 0);
        Assert.Empty(game.Errors);
    }

    /// <summary>Each new level is paid and celebrated by itself, and the game would stand still for minutes.</summary>
    [Fact]
    public void Experience_for_thousands_of_levels_is_refused_before_anything_is_given()
    {
        using var game = Start();
        var (scores, coins, level) = (game.Cheat<CheatScores>(), Coins(game), game.Get<LevelManager>().GetLevel());
        foreach (var action in (string[])["Set", "Increase"])
        {
            // Set is what the entry starts with, so only the other action has to be chosen.
            if (action != "Set") scores.Choose("Action", action);
            // One coin more is asked for along with the experience. If the coins are unchanged
            // after the exception, the refusal came before any part was given.
            scores.SetIntArgument("Coin", coins + 1);
            scores.SetIntArgument("Experience", 100_000_000);
            Assert.Throws<ArgumentException>(scores.ApplyCheat);
            Assert.Equal((coins, level), (Coins(game), game.Get<LevelManager>().GetLevel()));
        }

        // Increase is still chosen from the last pass, so the target is added to the experience
        // already held, which suffices for at least one new level.
        scores.SetIntArgument("Experience", game.Get<ExperienceManager>().GetExperienceTargetForLevel(level));
        scores.ApplyCheat();
        Assert.True(game.Get<LevelManager>().GetLevel() > level);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_larger_storage_stays_when_all_else_is_applied()
    {
        using var game = Start();
        var storage = game.Cheat<CheatInventory>();
        // The capacity that the entry read when it was prepared, and which could be written back
        // later.
        var before = storage.GetIntArgument("Inventory Capacity");
        storage.SetIntArgument("Inventory Stage", 3);
        storage.Press("Apply Stage");
        // Applies the remaining arguments after the stage. Had the entry kept the old capacity,
        // this call would shrink the storage again.
        storage.ApplyCheat();
        Assert.True(game.Get<MainInventoryCapacityController>().Capacity > before);
    }

    private static TestGame Start() => TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
    private static int Coins(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Coin);
}
