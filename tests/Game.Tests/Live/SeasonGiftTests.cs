/*
 * Changes the season's table before the game starts and checks what its windows then show: the
 * balloon of a gift that isn't ready, the words for a wind of the pass, and the grand prize at the
 * end. Each test edits the first season in the table, opens the track or the offer, and reads the
 * views directly. The edits must go in through SeasonGame.Start, because the game reads its
 * content from there.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Season.Popup;
using static BrindleCove.Game.Tests.Live.SeasonGame;

namespace BrindleCove.Game.Tests.Live;

/// <summary>What the window of the season shows of gifts that a maker may think of.</summary>
public class SeasonGiftTests
{
    [Theory]
    [InlineData(false, "Workshops are a fifth faster")]
    [InlineData(true, "Energy · Workshops are a fifth faster")]
    public void A_wind_that_is_not_ready_says_what_it_does(bool hasMore, string said)
    {
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            var season = table["GoldPassEventData"]![0]!;
            // A JSON node can have just one parent, so the wind is cloned; assigning the node
            // itself would throw.
            season["Stages"]![3]!["FreeBuffs"] = season["GoldPassActivatedBuffs"]!.DeepClone();
            // The rewards are replaced in both cases, so that nothing the step held before gets
            // into the text.
            season["Stages"]![3]!["FreeRewards"] = hasMore
                ? new JsonArray(new JsonObject { ["t"] = ExchangeType.Score, ["st"] = ScoreType.Energy, ["v"] = 5 }) : new JsonArray();
        }));
        var track = OpenTrack(game);
        ((GoldPassStageView)track.List.CellOf(3)!).GoldPassFreeRewardView.Button.OnSubmit();
        game.Seconds(1);
        Assert.True(track.DisableBalloon.IsShowing);
        Assert.Equal(said, track.DisableBalloon.Text.Text.Trim());
    }

    /// <summary>Some of them say how much they bring.</summary>
    [Fact]
    public void Any_wind_of_the_pass_can_be_read()
    {
        const string said = "Chests on calendar islands: 20% more energy";
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
            table["GoldPassEventData"]![0]!["GoldPassActivatedBuffs"] =
                new JsonArray(new JsonObject { ["BuffName"] = "IncreaseGiftBoxRewards", ["Value"] = 0.2 })));
        OpenTrack(game);
        var windows = game.Get<PopupManager>();
        // The same sentence must stand on the card in the season's window and in the offer, with
        // the 0.2 of the table shown as 20 percent.
        Assert.Equal(said, windows.GetActivePopup<GoldPassPopup>()!.PassCardRoot.Get<GoldPassGoldCardView>()!.BuffText.Text);
        Season(game).ShowOffer(0);
        game.Seconds(1);
        Assert.Equal(said, windows.GetActivePopup<GoldPassOfferPopup>()!.BuffText.Text);
    }

    [Theory]
    [InlineData("FreeBuffs", false)]
    [InlineData("GoldPassBuffs", true)]
    public void The_last_step_is_a_grand_prize_only_if_it_has_no_gift_for_everybody(string place, bool isGrandPrize)
    {
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            var season = table["GoldPassEventData"]![0]!;
            // The place decides: a wind for everybody makes the last step an ordinary one, a wind
            // for the pass leaves it a grand prize.
            season["Stages"]!.AsArray()[^1]![place] = season["GoldPassActivatedBuffs"]!.DeepClone();
        }));
        var track = OpenTrack(game);
        Assert.Equal(isGrandPrize, track.GrandPrize.Object.ActiveInHierarchy);
        // A grand prize stands outside the list, so with twenty steps the list holds nineteen;
        // otherwise it holds all twenty.
        Assert.Equal(Season(game).CurrentGoldPassEventData!.Stages.Count, track.List.Items.Count + (isGrandPrize ? 1 : 0));
    }

    [Fact]
    public void The_grand_prize_shows_the_picture_that_its_step_names()
    {
        using var game = SeasonGame.Start(content =>
        {
            // The row must exist under the new name before a step can point to it. It differs from
            // the usual one, so a fixed picture would be noticed.
            content.CopyRow("goldpass-thumbnails", "SeasonChest", "OtherChest");
            content.ChangeTable("GoldPassEvents",
                table => table["GoldPassEventData"]![0]!["Stages"]!.AsArray()[^1]!["GoldPassThumbnailName"] = "OtherChest");
        });
        Assert.Equal("OtherChest", OpenTrack(game).GrandPrize.ChestImage.Sprite!.Name);
    }
}
