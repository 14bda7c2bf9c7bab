using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Presents.Popup;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

/// <summary>Lessons on the home island, by the quests that they come with.</summary>
internal static class HomeLesson
{
    public const int Coop = 21;

    /// <summary>What each lesson needs that other quests have brought by then.</summary>
    public static readonly (int Quest, (int Item, int Amount)[] Goods)[] Lessons =
    [
        (21, [(1130, 3), (30, 12)]),
        (23, []),
        (25, [(160, 3)]),
        (927, []),
        (928, []),
    ];

    /// <summary>An open island on which this building stands free, as it does when its lesson comes.</summary>
    public static TestGame StartAt(string building, int level = 3)
    {
        var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level));
        game.TapTitleAway();
        game.Reveal(building);
        game.Seconds(3);
        return game;
    }

    /// <summary>The player has what a lesson of the coop needs.</summary>
    public static void GiveFor(TestGame game, int quest)
    {
        foreach (var (item, amount) in Lessons.Single(lesson => lesson.Quest == quest).Goods)
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, amount);
    }

    /// <summary>Lessons come to whoever hesitates, and the gift of the day comes before them.</summary>
    public static void FollowUntil(TestGame game, Func<bool> isThere)
    {
        var pupil = new Pupil(game);
        for (var looks = 0; looks < 20 && !isThere(); looks++)
        {
            game.Seconds(1.5f);
            if (!isThere() && !pupil.TryFollow() && game.IsShown(nameof(DailyGiftPopup))) game.Press(Key.Enter);
        }

        Assert.True(isThere());
    }
}
