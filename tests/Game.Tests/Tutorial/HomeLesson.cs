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
