/*
 * Checks that people show up in windows and on the map no sooner than the story has brought them.
 * A test sets the point in the story either by jumping to a quest in a staff game or by taking one
 * quest out of the finished ones. Then it compares a picture, a text or an object in the scene
 * with what belongs to that point; Tobo's picture takes the place of somebody who hasn't come yet.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.OnMap;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Live;

namespace BrindleCove.Game.Tests.Story;

public sealed class AcquaintanceTests
{
    private const int IrisComes = 2013;
    private const string Iris = "3"; // at the market
    private const int BramComes = 3106;
    private const int Winter = 4; // the seasons with Bram

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_buys_or_looks_out_of_a_window_before_they_have_come(bool hasCome)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The quest counts as finished from the start here, so the case before her coming has to
        // take it out. This works because the manager hands out its own set: on a copy, Remove
        // would change nothing in the game.
        if (!hasCome) ((ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds()).Remove(IrisComes);
        Assert.Equal(hasCome, game.Get<IMerchantManager>().GetAvatar(Iris)!.Avatar.EndsWith("iris", StringComparison.Ordinal));

        var popups = game.Get<PopupManager>();
        game.Get<DailyGiftManager>().SetGiftDay(1);
        // Whatever is open or queued by now goes first, so the guest looked at below belongs to
        // the window shown next.
        popups.HideActivePopups();
        popups.ClearQueue();
        game.Seconds(1);
        popups.Show(new PopupData("DailyGiftPopup"));
        game.Seconds(1);
        var guest = Scenes.All<Guest>().Single();
        Assert.Equal(Pictures.FindPortrait(hasCome ? "iris-happy" : "tobo-happy"), guest.Object.Get<Image>()!.Sprite);
        Assert.Equal(hasCome, Scenes.All<LocalizedLabelUI>()
            .Any(text => text.GetText().StartsWith("Bread's out", StringComparison.Ordinal)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Pella_stands_at_her_stall_as_soon_as_the_player_has_met_her()
    {
        const int PellaComes = 14;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(PellaComes);
        // Fetched before the quest ends, so that one and the same object is seen to go from hidden
        // to shown.
        var pella = game.ItemOf(MapItemType.MerchantBuilding).GetMapItemBehaviour<StallKeeper>()!.Person;
        var story = game.Get<IStoryQuestManager>();
        Assert.False(pella.ActiveSelf);
        // No time passes between this call and the check after it: she has to be there at once.
        story.AutoFinishQuest(story.GetStoryQuestModel(PellaComes)!, giveRewards: false);
        Assert.True(pella.ActiveSelf);
    }

    [Theory]
    [InlineData(false, "Character_Tobo")]
    [InlineData(true, "Character_Bram")]
    public void No_season_shows_somebody_before_they_have_come(bool hasCome, string shown)
    {
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            // All seasons get the theme with Bram, so the outcome doesn't hang on which of them is
            // running.
            foreach (var season in table["Seasons"]!.AsArray()) season!["ThemeId"] = Winter;
        }));
        if (!hasCome) ((ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds()).Remove(BramComes);
        game.Get<GoldPassManager>().ShowOffer(0);
        game.Seconds(1);
        var guest = game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!.CharacterImage;
        Assert.Equal(game.Get<GoldPassThemeProvider>().GetSprite(shown), guest.Sprite);
        Assert.Empty(game.Errors);
    }

    /// <summary>The quest speaks of a boat in the bay. When its owner has moved into his cabin, he needs it elsewhere.</summary>
    [Theory]
    [InlineData(35, false)]
    [InlineData(2010, true)]
    [InlineData(37, true)]
    [InlineData(2012, false)]
    public void A_guest_comes_in_the_boat_that_was_announced(int quest, bool isThere)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.Seconds(1);
        // The boat is known by its object's name. It has to be there at 2010 and 37, and to be
        // missing at 35 and 2012.
        Assert.Equal(isThere, Scenes.All<SpriteRenderer>().Any(picture => picture.Object.Name == "GuestBoat"));
        Assert.Empty(game.Errors);
    }
}
