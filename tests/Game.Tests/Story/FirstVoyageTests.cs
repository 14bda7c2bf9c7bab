/*
 * Plays the story up to quest 1145, whose end takes the player to the map Base, and checks that
 * leaving is the player's own choice and that an unopened chest is not lost. A Beachcomber plays
 * the quests through a TestGame, which advances time, so a test has to wait after a tap before it
 * reads a result. Items are brought into view with LookAt before they are tapped.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tutorial.Lessons.FirstIsland;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Story;

public sealed class FirstVoyageTests
{
    /// <summary>What they then touch may be the last thing for which they have the energy, but chests cost none.</summary>
    [Fact]
    public void Nobody_sails_before_they_want_to()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        // TakeWhile stops before 1145, so that quest is left active and unplayed for the steps
        // below.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        game.RunUntil(() => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>() is EscapeTutorial);
        game.Seconds(1.2f);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        var sail = ItemAt(new(44, 31));
        Tap(sail);
        game.TapIn(nameof(LastGoodbyePopup), "StayButton");
        game.Seconds(5);
        // Staying closes the window and must leave the quest active, so that the player can still
        // sail later.
        Assert.Equal((false, true), (game.IsShown(nameof(LastGoodbyePopup)), game.Get<StoryQuestManager>().IsActive(1145)));

        var chest = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "Castaway");
        player.LookAt(chest.Definition.Rect.Position);
        var (arrow, view) = (game.Get<TutorialArrowController>(), Camera.Main!.Transform.Position);
        for (var minutes = 0; minutes < 3; minutes++)
        {
            game.Seconds(60); // they look round, and nothing calls them back or keeps them from anything
            Assert.Equal((false, false), (arrow.IsShown, game.Get<ITutorialManager>().IsAnyTutorialActive()));
            // The id is passed as the message, so a failure names the item that was locked.
            Assert.All(game.Get<ClearableItems>()
                .FindAll(), item => Assert.False(game.Get<IMapInteractionManager>().IsMapItemLocked(item), item.Definition.Id));
        }

        Assert.InRange(Vector3.Distance(view, Camera.Main!.Transform.Position), 0, 0.1f);
        Tap(chest);
        // An opened chest is known by its cell, which then yields another item or none.
        game.RunUntil(() => ItemAt(chest.Definition.Rect.Position) != chest, maxSeconds: 20);

        player.LookAt(new(44, 31));
        while (!game.IsShown(nameof(LastGoodbyePopup))) Tap(sail);
        game.TapIn(nameof(LastGoodbyePopup), "LeaveButton");
        game.RunUntil(() => game.Get<StoryQuestManager>().IsFinished(1145), maxSeconds: 20);
        Assert.False(game.IsShown(nameof(LevelUpPopup)));
        player.ListenToStory();
        Assert.Equal("Base", game.Get<MapLoadManager>().GetActiveMapIndex());
        for (var seconds = 0; seconds < 60; seconds++)
        {
            game.Seconds(1);
            Assert.False(game.IsShown(nameof(LevelUpPopup))); // they look at the cove first, and do something there
        }

        Assert.Empty(game.Errors);

        MapItem ItemAt(Vector2I cell) => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(cell)!;

        void Tap(MapItem item)
        {
            // Value throws when no part of the item is visible, so the caller must have the item
            // in view first.
            game.Loop.Finger.Tap(KeenEye.FindVisiblePart(item)!.Value);
            game.Seconds(0.6f);
        }
    }

    /// <summary>There is no way back to the island. One of the two chests is opened there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Chests_that_nobody_has_opened_come_along(bool isKilledOnArrival)
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        game.Seconds(5);
        var chest = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "Castaway");
        player.LookAt(chest.Definition.Rect.Position);
        game.Loop.Finger.Tap(KeenEye.FindVisiblePart(chest)!.Value);
        game.Seconds(10);
        // Counted after the first chest has had ten seconds to pay out, so its gems belong to the
        // base and not to the gain.
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        player.Play(1145);
        // The reward must be the same whether or not the game dies right after the voyage, so both
        // cases share the checks below.
        if (isKilledOnArrival) game.Kill();
        game.Seconds(3);
        player.ListenToStory();
        player.Play(1135); // only then is the new level celebrated
        // Of the six, five are left for the chest that came along: from 40 gems the wait ends at
        // 46.
        game.RunUntil(() => game.Count(ExchangeType.Score, ScoreType.Gem) == gems + 6, maxSeconds: 20); // one is for the new level
        // A further ten seconds would reveal a reward that is paid twice.
        game.Seconds(10);
        Assert.Equal(gems + 6, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Empty(game.Errors);
    }
}
