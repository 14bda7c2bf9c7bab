using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Tests.Story;

public class FoundLetterTests
{
    private static readonly string[] Speakers = ["Maren", "Arlen"];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_opens_a_page_that_one_click_closes_and_can_be_read_again(bool isBeside)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var kept = new List<string>();
        game.Get<SignalBus>().Subscribe<LetterKeptSignal>(signal => kept.Add(signal.MapIndex));
        var jetty = game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item is { ItemType: MapItemType.RestorableBuilding, ItemSubType: "Jetty" });
        game.Get<LetterReader>().Take(jetty);
        game.RunUntil(() => game.IsShown(nameof(FoundPagePopup)));
        game.Seconds(2);
        Assert.Empty(kept);
        game.Loop.Finger.Tap(isBeside ? new(30, 30) : Screen.Size / 2);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal(["Base"], kept);

        game.Get<LetterReader>().Take(jetty);
        game.Seconds(3);
        Assert.False(game.IsShown(nameof(FoundPagePopup)));
        game.CloseFor(10);
        Assert.Contains("third plank", Assert.Single(game.Get<LetterReader>().GetRead("Base")).Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_page_ends_between_two_lines_and_the_next_one_says_who_speaks()
    {
        var lines = Enumerable.Range(0, 6).Select(i => new ToldLine(Speakers[i / 4], new string((char)('a' + i), 14))).ToList();
        var pages = WrittenPage.Part(lines, text => text.Count(char.IsAsciiLetterLower) <= 60);
        Assert.True(pages.Count > 1);
        Assert.All(lines, line => Assert.Single(pages, page => page.Text.Contains(line.Text, StringComparison.Ordinal)));
        Assert.All(pages, page => Assert.StartsWith("<color", page.Text, StringComparison.Ordinal));
    }
}
