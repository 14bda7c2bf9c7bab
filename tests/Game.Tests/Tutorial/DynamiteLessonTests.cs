/*
 * Plays the dynamite lesson from its start to its end: when it comes, what it gives, where it
 * points and when it keeps away. All tests but the one about the lock begin with StartWithoutFog,
 * then reveal the three rocks and open quest 956. Setting the energy to 1 is what usually brings
 * the lesson on, and Current, from StoryLesson, tells by name which lesson is running. State is
 * changed directly through the managers, while buttons and the finger are used where the player's
 * own handling matters.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.PowerUps.Hud;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Tutorial.Lessons.Later;
using BrindleCove.Game.Tutorial.Overlay;
using static BrindleCove.Game.Tests.Tutorial.StoryLesson;

namespace BrindleCove.Game.Tests.Tutorial;

public class DynamiteLessonTests
{
    /// <summary>Who has only just seen the rocks isn't stuck.</summary>
    [Fact]
    public void Dynamite_is_explained_to_whoever_lacks_the_strength_for_the_rocks()
    {
        const int quest = 956;
        using var game = StartWithoutFog();
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, quest);
        // The rocks are in view and the quest is open, but the energy hasn't been lowered. Without
        // this wait the test couldn't tell that it is the missing strength that calls the lesson.
        game.Seconds(20);
        Assert.Null(Current(game));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 20);
        Assert.NotNull(game.Get<StoryQuestsArea>().GetQuestAreaItem(quest)); // they have seen what it is for
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The same steps are played on both sides of the lock: quest 41 must leave it closed,
    /// UnlockQuest must open it.
    /// </summary>
    [Theory]
    [InlineData(41, false)]
    [InlineData(DynamiteLock.UnlockQuest, true)]
    public void Dynamite_comes_with_the_rocks_that_need_it(int quest, bool isOpen)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        Assert.Equal(isOpen, game.Get<DynamiteLock>().IsOpen);

        game.CloseFor(1); // in the middle of that quest
        // With a stick in the inventory, an empty stock can't be the reason why the area stays
        // hidden for quest 41. The lock alone has to account for the difference between the two
        // cases.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        game.Seconds(1);
        Assert.Equal(isOpen, game.Get<PowerUpArea>().IsShown());
    }

    [Fact]
    public void Whoever_has_rested_by_the_time_they_follow_the_lesson_still_finds_the_dynamite()
    {
        using var game = StartWithoutFog();
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, 956);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 40);
        // The lack of strength that called the lesson is gone from here on, yet the lesson must go
        // on and its dynamite must still be offered.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 100);
        game.Seconds(2);
        game.Get<EnergyArea>().Button.OnSubmit();
        game.Seconds(1);
        // The row is found by the picture of the medium stick, so a popup that opens without that
        // row fails here, as does no popup at all.
        Assert.NotNull(Scenes.First<RestPopup>()?.FindRow(Dynamites.PictureOf(PowerUpType.DynamiteMedium)));
        Assert.Equal(nameof(DynamiteTutorial), Current(game));
    }

    [Fact]
    public void Whoever_wants_offers_is_shown_the_gift_among_the_dynamite_of_the_bank()
    {
        // This option is what sends the same energy button to the BankPopup, where the test before
        // found a RestPopup.
        using var game = StartWithoutFog(wantsGemOffers: true);
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, 956);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 40);
        game.Seconds(2);
        game.Get<EnergyArea>().Button.OnSubmit();
        game.Seconds(3);
        // Single demands exactly one item whose first good is the medium stick; none or two would
        // throw before the hand is looked at.
        var gift = Scenes.First<BankPopup>()!.EnergyArea.DynamiteItems
            .Single(item => item.PurchaseButton.Goods[0].SubType == PowerUpType.DynamiteMedium);
        Assert.True(game.Get<TutorialHandController>().IsAt(gift.UseButton.Transform));
        Assert.Empty(game.Errors);
    }

    /// <summary>Else everybody who closes the game before the last rock is gone would get another one.</summary>
    [Fact]
    public void The_first_stick_of_dynamite_is_given_once()
    {
        using var game = StartWithoutFog();
        Open(game, 956);
        // Called after each start, so that every session offers the lesson the same occasion:
        // rocks in view and 1 energy. Otherwise a lesson that stays away would prove nothing about
        // the gift.
        Tire();
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 40);
        Assert.Equal(1, game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteMedium));

        game.CloseFor(seconds: 1);
        Tire();
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 60); // they haven't used it yet

        // Emptying the stock stands for using the stick but leaves the rocks and the quest as they
        // are. The lesson's occasion is therefore still there when the game opens again.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteMedium, 0);
        game.CloseFor(seconds: 1);
        Tire();
        game.Seconds(60);
        // If the quest were over, a count of 0 would say nothing; only while it is active does it
        // show that no second stick was given.
        Assert.True(game.Get<IStoryQuestManager>().IsActive(956));
        Assert.Equal(0, game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteMedium));
        Assert.Empty(game.Errors);

        void Tire()
        {
            game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
            game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        }
    }

    /// <summary>They found the button themselves: nobody explains it to them while the smoke still hangs there, nor later.</summary>
    [Fact]
    public void Whoever_has_used_dynamite_already_is_told_nothing_about_it()
    {
        const int quest = 956;
        using var game = StartWithoutFog();
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, quest);
        // The first item of the subtype Rockfall will do, since the test needs only one rock to
        // set the charge at.
        var (blasts, rock) = (game.Get<IPowerUpManager>(), game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "Rockfall"));
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        var cell = rock.Definition.Rect.Position;
        // The charge is laid straight on the rock's own cell, past button and popup, so the lesson
        // has no part in it.
        blasts.CreatePowerUp(rock.Transform.Position, Quaternion.Identity, PowerUpType.DynamiteSmall, cell, gridSize: 0);
        // Looking once a second for 40 seconds also catches a lesson that comes and goes in
        // between, which one look at the end would miss.
        for (var i = 0; i < 40; i++)
        {
            game.Seconds(1);
            Assert.NotEqual(nameof(DynamiteTutorial), Current(game));
        }

        // Both must hold for the silence to mean anything: the charge has really gone off, and the
        // quest that the lesson belongs to is still unfinished.
        Assert.True(blasts.HasBlasted);
        Assert.False(game.Get<IStoryQuestManager>().IsFinished(quest));
    }

    /// <summary>The same may lie at hand in the bank as the lesson speaks of, in another size.</summary>
    [Fact]
    public void Small_dynamite_stays_small_while_the_medium_one_is_explained()
    {
        using var game = StartWithoutFog();
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, 956);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 40);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        var dynamite = game.Get<IPowerUpManager>();
        // The lesson about the medium stick is running at this moment, so two sizes are in play
        // when the popup opens.
        dynamite.UseDynamite(PowerUpType.DynamiteSmall);
        game.RunUntil(() => Scenes.First<PowerUpPopup>() != null);
        game.Seconds(1);
        // Compared with the manager's own size for the small stick rather than a fixed number, so
        // the test holds if the sizes are changed.
        Assert.Equal(dynamite.GetGridSize(PowerUpType.DynamiteSmall), dynamite.ActiveGridSize);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Dynamite_in_the_players_hand_is_left_there_and_the_island_stands_still()
    {
        using var game = StartWithoutFog();
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, 956);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 40);
        game.Seconds(3); // until the camera has come to the rocks
        var (finger, camera) = (game.Loop.Finger, game.Get<ICameraController>().GetCamera());
        finger.Press(UIUtils.GetWorldRect((RectTransform)game.Get<PowerUpArea>().Button.Transform).Center);
        // Kept before the slide, because the same finger movement could also drag the map. The
        // exact comparison afterwards allows no movement of the camera at all.
        var view = camera.Transform.Position;
        finger.SlideTo(Screen.Size * new Vector2(0.3f, 0.4f), seconds: 2);
        // The finger is still down here. Comparing a pair checks both at once, and a missing drag
        // item gives null, which isn't true and fails as well.
        Assert.Equal((true, nameof(DynamiteTutorial)), (Scenes.First<PowerUpDragItem>()?.IsDragged, Current(game)));
        Assert.Equal(view, camera.Transform.Position);
        finger.Release();
        game.Seconds(2);
        Assert.False(Scenes.First<PowerUpPopup>()!.ConfirmButton.Interactable); // nothing would go there
        Assert.False(game.Get<TutorialHandController>().IsShown);

        var dynamite = Scenes.First<PowerUpDragItem>()!;
        // The finger works in pixels and the stick lies in the world, so its place is converted
        // first, after the camera has been shown to stand still.
        finger.Press(camera.WorldToScreen(dynamite.Transform.Position));
        finger.SlideTo(Screen.Size * new Vector2(0.5f, 0.5f), seconds: 1);
        Assert.True(dynamite.IsDragged); // they can take it up again
        finger.Release();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_says_not_now_to_dynamite_isnt_asked_again()
    {
        using var game = StartWithoutFog();
        game.Reveal("Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3");
        Open(game, 956);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.RunUntil(() => Current(game) == nameof(DynamiteTutorial), maxSeconds: 40);
        game.Get<IPowerUpManager>().UseDynamite(PowerUpType.DynamiteMedium);
        game.RunUntil(() => Scenes.First<PowerUpPopup>() != null);
        game.Seconds(3);
        // Opening the popup mustn't end the lesson by itself, or the tap on cancel below wouldn't
        // be what ends it.
        Assert.Equal(nameof(DynamiteTutorial), Current(game));
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<PowerUpPopup>()!.CancelButton.Rect()));
        // As long as the lesson was given to appear the first time, with the energy still set to 1
        // and the quest open.
        game.Seconds(40);
        Assert.NotEqual(nameof(DynamiteTutorial), Current(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Starts the treasure island with its fog lifted and the title tapped away, so that rocks can
    /// be revealed and seen at once. The caller owns the game and has to dispose of it, as the
    /// tests do by "using var".
    /// </summary>
    private static TestGame StartWithoutFog(bool wantsGemOffers = false)
    {
        const string island = "TreasureIsland";
        var game = TestGame.Start(options => (options.Island, options.WantsGemOffers, options.Content) =
            (island, wantsGemOffers, content => content.LiftFog(island)));
        game.TapTitleAway();
        return game;
    }
}
