/*
 * Checks that a question about selling an event's tile vanishes when the event ends. The test lets
 * nearly all of the remaining time pass, opens the question through the trash button and waits
 * until the player is no longer away at the table.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Tests.Merge;

public sealed class TableWeekTests
{
    private const int Cup = 304;

    /// <summary>Odda has bought the thing already, so a yes would do nothing.</summary>
    [Fact]
    public void Nobody_is_asked_whether_they_sell_a_thing_of_a_week_that_is_over()
    {
        using var game = TableGame.Open();
        TileGenerateManager.Instance.GenerateTile(Cup);
        // Leaves ten seconds, enough to open the question before the week is over.
        game.Minimize(game.Get<MergeEventManager>().SecondsLeft - 10);
        game.Seconds(1);
        TileMap.Instance.TriggerMouseAction(TableGame.Find(Cup));
        Scenes.First<MergeInfoArea>()!.TrashButton.OnSubmit();
        game.Seconds(1);
        // Proves that the question was open, or its absence at the end would mean nothing.
        Assert.Contains("Cup and saucer", Scenes.First<ConfirmationPopup>()!.InformationLabel.GetText(), StringComparison.Ordinal);

        game.RunUntil(() => !game.Get<IMergeLaunchManager>().IsAway, 30);
        game.Seconds(1);
        Assert.DoesNotContain(Scenes.All<ConfirmationPopup>(),
            question => question.InformationLabel.GetText().Contains("Cup and saucer", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }
}
