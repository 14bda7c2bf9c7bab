/*
 * Opens the popups that have a template, first with plain PopupData and then with RewardPopupData,
 * and checks that no InvalidCastException is among the game's errors. The types are found by
 * reflection, so a new window is covered without being listed here.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Tests.Start;

public sealed class WindowDataTests
{
    /// <summary>It would stand there half empty.</summary>
    [Fact]
    public void No_window_opens_with_data_that_it_cant_read()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (windows, gift) = (game.Get<PopupManager>(), new ExchangeData(ExchangeType.Score, ScoreType.Coin, 1));
        var names = new[] { typeof(BasePopup), typeof(RewardPopupData) }.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(BasePopup)) && Templates.Get(PopupTemplateManager.Path + type.Name) != null)
            .Select(type => type.Name).ToList();
        // A search that finds next to nothing would let the loop below pass without trying
        // anything.
        Assert.True(names.Count > 100);
        foreach (var name in names)
        {
            var promise = game.Get<ExchangeManagerWrapper>().Commit(gift, LogConstants.LEVELUP_REWARD, 0);
            foreach (var data in (PopupData[])[new(name), new RewardPopupData(name) { TranslationKey = "", Promises = [promise] }])
            {
                // Show gives null when it opens no window, which is a good outcome here.
                if (windows.Show(data) is not { } window) continue;
                game.Frames(2);
                window.CloseIfOpen();
                game.Seconds(0.5f);
            }
        }

        // Other errors are let pass: a failed cast is what tells of data that a window couldn't
        // read.
        Assert.DoesNotContain(game.Errors, error => error.Contains(nameof(InvalidCastException), StringComparison.Ordinal));
    }
}
