using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>An island that has come into sight: its button, its windows, the way there, and its end.</summary>
public sealed class EventIslandStop : ITourStop
{
    private static readonly string[] GreatBuildings = ["big-snowman", "great-pan-hearth", "wind-harp-frame", "moon-lantern"];

    public int Order => 710;

    public void Visit(Album album)
    {
        using (var small = TestGame.Start(options =>
            (options.Picture, options.Island, options.Later) = ((1280, 720), "Base", IslandTime.SecondsTo(2))))
        {
            OffersStop.Speak(small, (1280, 720));
            small.RunUntil(() => small.Get<PopupManager>().IsOpen<EventStartPopup>());
            small.Seconds(2);
            album.Add(small, "island-start-de");
            Look(album, small);
        }

        ShowSeveral(album);
        for (var island = 1; island <= 4; island++)
        {
            using var game = TestGame.Start(options =>
                (options.Picture, options.Island, options.Later) = (Album.Size, "Base", IslandTime.SecondsTo(island)));
            game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>());
            game.Seconds(2);
            album.Add(game, $"island-{island}-start");
            if (island == 1) Look(album, game);
            if (game.Get<PopupManager>().IsAnyPopupOpen()) game.Press(Key.Escape);
            game.Seconds(1);
            game.Get<EventTravel>().LoadCurrentMap();
            game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded(), 60);
            game.Seconds(8);
            album.Add(game, $"island-{island}-there");
            game.Loop.Finger.Tap(Screen.Size * 0.5f);
            game.Seconds(4);
            album.Add(game, $"island-{island}-words");
            new Beachcomber(game).ListenToStory();
            game.Seconds(3);
            album.Add(game, $"island-{island}-quiet");
            ShowGreatBuilding(album, game, island);
        }
    }

    private static void ShowSeveral(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Later, options.Content) =
                (Album.Size, "Base", IslandTime.SecondsTo(1), SeveralIslands.AddTo));
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>());
        game.Seconds(2);
        album.Add(game, "islands-start");
        game.Press(Key.Escape);
        game.Seconds(2);
        foreach (var quest in game.Get<EventQuests>().GetAllQuests().Where(quest => quest.IsEventStoryQuest).ToList())
        {
            game.Get<EventQuests>().CheatCompleteQuest(quest);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        }

        game.Seconds(3);
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<MapEventManager>().ShowEventPopup();
        game.Seconds(2);
        album.Add(game, "islands-window");
    }

    /// <summary>It never stands still. To play on until it is mended would take too long here, so a plant lends it its place.</summary>
    private static void ShowGreatBuilding(Album album, TestGame game, int island)
    {
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var place = map.MapItemsController.GetAllMapItems().Where(item => item.ViewState == MapItemViewState.Normal)
            .MinBy(item => Vector2.Distance(item.Definition.Rect.Position.ToVector2(), map.MapDefinitions.GridPivot.ToVector2()))!;
        place.Renderers.OfType<SpriteRenderer>().First().ShowLate("world", GreatBuildings[island - 1]);
        game.Get<ICameraController>().SetPositionAndZoom(place.Definition.Rect.Position + new Vector2I(2, 2), 0.3f);
        for (var look = 1; look <= 4; look++)
        {
            game.Seconds(0.5f);
            album.Add(game, $"island-{island}-building-{look}");
        }
    }

    private static void Look(Album album, TestGame game)
    {
        game.Press(Key.Escape);
        game.Seconds(2);
        album.Add(game, "island-button");
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(2);
        album.Add(game, "island-chart");
        game.Press(Key.Escape);
        game.Seconds(1);

        var quests = game.Get<EventQuests>();
        foreach (var (quest, share) in quests.GetAllQuests().Where(quest => quest.QuestInfo.IsEventPopupQuest)
            .Zip((float[])[1, 0.6f, 1, 0.4f]))
            quest.TaskModels[0].ChangeProgress((int)(quest.TaskModels[0].TaskInfo.Target * share));
        quests.CheckAlreadyFinished();
        game.Seconds(1);
        game.Get<MapEventManager>().ShowEventPopup();
        game.Seconds(2);
        album.Add(game, "island-window");
        Scenes.All<Game.Economy.Rewards.Track.RewardStop>().ElementAt(2).Peek.IconButton.OnSubmit();
        game.Seconds(0.6f);
        album.Add(game, "island-peek");
        game.Press(Key.Escape);
        game.Seconds(1);
        if (!game.IsShown("TakeButton")) game.Get<MapEventManager>().ShowEventPopup();
        game.Seconds(1);
        game.Tap("TakeButton");
        game.Seconds(0.5f);
        album.Add(game, "island-taking");
        game.Tap("TakeButton"); // the first one alone reaches no gift
        game.Seconds(3);
        album.Add(game, "island-gift");
        game.Press(Key.Enter);
        game.Seconds(3);
        album.Add(game, "island-taken");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<EventNotices>().ShowEventMapCompletedPopup();
        game.Seconds(2);
        album.Add(game, "island-done");
        game.Press(Key.Escape);
        game.Get<EventNotices>().ShowEventEndPopup(game.Get<MapEventManager>().GetCurrentEventInfo()!);
        game.Seconds(2);
        album.Add(game, "island-end");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<PopupManager>().Show(new UntrackableInviteFriendsPopupData());
        game.Seconds(2);
        album.Add(game, "island-wave");
    }
}
