/*
 * Follows Arlen to a building and through the hammering there, and checks that the building, the
 * buttons, the scenes and other work agree on when it begins and ends. The tests with a TradeGame
 * mend the coop, mostly through Mend, which leaves it rising; they then watch
 * RestorableItemBehaviour.IsRisingIn until the rise is over. CharacterRestoreAnimationSignal marks
 * the start of the hammering, so several tests subscribe to it to learn when or where it begins.
 * The tests with a TouchGame need no coop, and two of them fire that signal themselves to set
 * Arlen to work.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Tests.Map.Touch;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class MenderTests
{
    /// <summary>Whoever was to put the last hand to it isn't on the island any more, and no scene could begin before they had.</summary>
    [Fact]
    public void A_house_is_whole_although_a_scene_has_taken_its_mender_away()
    {
        using var trade = new TradeGame();
        var (restorations, characters) = (trade.Get<IRestorationManager>(), trade.Get<ICharacterManager>());
        // The loop below finishes stage after stage, past the window and without immediate
        // payment. Its Assert.True also guards it: a refused stage ends the test instead of being
        // tried for ever.
        var coop = FindCoop(trade);
        while (!restorations.IsWhole(coop)) Assert.True(restorations.FinishRestorationStage(coop, payRequirementsImmediately: false));
        trade.Whole.Frames(3);
        var house = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(coop.Rect.Position);
        // By the data the coop is whole already, while on the map it still rises and waits for its
        // mender.
        Assert.True(RestorableItemBehaviour.IsRisingIn(house));
        // From now on nobody can give the last stroke, so the rise and the lock on the queue have
        // to end without it, within 12 seconds.
        characters.DespawnCharacter(characters.GetCharacterController("Arlen")!.GetModel());
        trade.Whole.Seconds(12);
        Assert.False(RestorableItemBehaviour.IsRisingIn(house));
        Assert.False(trade.Get<ICutscenePlayQueue>().PlayLockBin.IsLocked());
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The player has just mended something, and what they did before is due to be told.</summary>
    [Fact]
    public void A_scene_gets_the_mender_whom_it_has_called_away()
    {
        // After each command come names and values in pairs. The scene puts Arlen at 13, 74 and
        // walks him to 33, 85, so his cell at the end tells whether the scene has had its way with
        // him.
        var walk = SmallStory.Scene("walk", ["ShowCharacter", "Character", "Arlen", "CellX", "13", "CellY", "74", "Facing", "Right"],
            ["MoveCharacter", "Character", "Arlen", "CellX", "33", "CellY", "85", "Facing", "Right"]);
        using var trade = new TradeGame(content => SmallStory.AddTo(content, [walk]));
        var (queue, isAtWork) = (trade.Get<CutscenePlayQueue>(), false);
        var house = Mend(trade);
        SmallStory.Queue(trade.Whole, walk.Name);
        trade.Whole.RunUntil(queue.IsPlaying);
        // Subscribed when the scene is already playing, so that hammering begun before it doesn't
        // count.
        trade.Get<SignalBus>().Subscribe<CharacterRestoreAnimationSignal>(() => isAtWork = true);
        trade.Whole.RunUntil(() => !queue.IsPlaying(), maxSeconds: 30);
        Assert.Equal(new Vector2I(33, 85), trade.Get<ICharacterManager>().GetCharacterController("Arlen")!.GetModel().CellPosition);
        // The coop has to finish although Arlen doesn't come back to it: isAtWork is still false
        // when the rise is over.
        trade.Whole.RunUntil(() => !RestorableItemBehaviour.IsRisingIn(house));
        Assert.False(isAtWork);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The picture of a ruin reaches over the cells before it.</summary>
    [Fact]
    public void Whoever_works_before_a_building_is_seen_there_and_looks_at_it()
    {
        using var trade = new TradeGame();
        var arlen = trade.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        // One cell along from the corner of the coop and one before its edge, thus just outside: a
        // corner at 10, 20 would give 11, 19.
        var (place, isThere, isAtWork) = (FindCoop(trade).Rect.Position + new Vector2I(1, -1), false, false);
        // Keeps Arlen from strolling off before he is called. The lock stays on, so he has no
        // reason of his own to walk after the work either.
        arlen.Object.Get<DefaultIdleBehaviour>()!.LockBin.Add("Test");
        trade.Get<ICharacterMoveManager>().MoveCharacter(
            arlen, place, teleport: true, isUserMove: true, run: true, closeBubble: true, () => isThere = true);
        trade.Whole.RunUntil(() => isThere, maxSeconds: 60);
        trade.Get<SignalBus>().Subscribe<CharacterRestoreAnimationSignal>(() => isAtWork = true);
        var house = Mend(trade);
        trade.Whole.RunUntil(() => isAtWork);
        // Two frames let the turn and the drawing order take effect after the signal.
        trade.Whole.Frames(2);
        Assert.Equal((place, CharacterFacing.Up.ToRotation()), (arlen.GetModel().CellPosition, arlen.GetModel().TargetRotation));
        // The greater Order is drawn in front. The body has to lie above each renderer of the
        // house; an equal order already fails.
        var body = arlen.Object.Get<CharacterRestorableAnimationBehaviour>()!.View.Body;
        Assert.All(house.Renderers, picture => Assert.True(body.Order > picture.Order, $"{picture} hides them"));
        trade.Whole.RunUntil(() => arlen.GetModel().TargetRotation != CharacterFacing.Up.ToRotation(), maxSeconds: 10);
        Assert.Equal(place, arlen.GetModel().CellPosition); // they have turned round, and gone nowhere yet
    }

    [Fact]
    public void Buttons_stay_away_from_the_order_until_the_last_stroke()
    {
        using var trade = new TradeGame();
        var (house, settings) = (Mend(trade), trade.Get<SettingsArea>());
        // Starts from the state right after Mend, which is hidden. The predicate below counts the
        // switches at each check: hidden to shown is 1, while a flicker on the way would make it
        // 3.
        var (changes, wasShown) = (0, settings.IsShown());
        Assert.False(wasShown);
        trade.Whole.RunUntil(() =>
        {
            if (settings.IsShown() != wasShown) changes++;
            wasShown = settings.IsShown();
            // The count ends with the check that sees the coop finished, so the buttons must be
            // back by then at the latest.
            return !RestorableItemBehaviour.IsRisingIn(house);
        }, maxSeconds: 15);
        trade.Whole.Seconds(2);
        Assert.Equal((1, true), (changes, settings.IsShown())); // they come back once, and stay
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Buttons_come_back_for_a_player_who_leaves_while_somebody_is_on_their_way_to_work()
    {
        using var trade = new TradeGame();
        Mend(trade);
        // Long enough for the order to be taken up, too short for anybody to have finished the
        // work.
        trade.Whole.Frames(3);
        var arrived = false;
        trade.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland", _ => arrived = true);
        trade.Whole.RunUntil(() => arrived, maxSeconds: 30);
        // The hammering has had no chance to end in the usual way, so leaving the island must
        // itself take off the lock that keeps the buttons hidden.
        Assert.False(trade.Get<SettingsArea>().HideLockBin.IsLocked());
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>On a slow machine it takes a while to find out where one can walk now, and just then they feel like a stroll.</summary>
    [Fact]
    public void Nobody_strolls_away_from_a_building_that_waits_for_them()
    {
        const string slowness = "Slow machine";
        using var trade = new TradeGame();
        var (navigation, signals) = (trade.Get<INavigationManager>(), trade.Get<SignalBus>());
        var arlen = trade.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        // Null until the signal comes, then the cell where Arlen stood as he began.
        Vector2I? workplace = null;
        signals.Subscribe<CharacterRestoreAnimationSignal>(() => workplace = arlen.GetModel().CellPosition);
        // Holds back the calculation of the reachable cells until the lock is removed under the
        // same name. That happens after Mend, so the coop already waits for its mender while the
        // ways are still out of date.
        navigation.AddNavGroupCalculationLock(slowness, NavigationGroupType.Reachable);
        signals.Fire(new NavigatableRestorationUpdatedSignal(FindCoop(trade)));
        var idling = arlen.Object.Get<DefaultIdleBehaviour>()!;
        // With waits of zero Arlen wants to stroll at once. The lock goes on and off again so that
        // idling starts over with these waits.
        idling.WaitDurations = (0, 0);
        idling.LockBin.Add(slowness);
        idling.LockBin.Remove(slowness);
        trade.Whole.Seconds(3);
        var house = Mend(trade);
        navigation.RemoveNavGroupCalculationLock(slowness, NavigationGroupType.Reachable);
        trade.Whole.RunUntil(() => workplace != null);
        // The place of work must touch the coop, corners included; a stroll at the wrong moment
        // would have put him elsewhere.
        Assert.Contains(workplace!.Value, new RectIntNeighbourIterator(house.Definition.Rect, includeDiagonal: true));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The player has ordered more than all of them can do at once.</summary>
    [Fact]
    public void Whoever_is_called_to_a_building_clears_nothing_before_the_last_stroke()
    {
        // The pine at 15, 15 plays the building. The loop adds six more at x = 3, 5, 7, 9, 11 and
        // 13, which are work for everybody.
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15);
        for (var x = 3; x < 15; x += 2) island.With(MapItemType.Tree, "Pine", x, 4);
        using var game = new TouchGame(island, energy: 100);
        for (var x = 3; x < 15; x += 2) game.Removals.TryRemoveMapItem(game.ItemAt(x, 4)!, false, true);
        game.Loop.Seconds(1.8f); // the others will soon have time

        var (building, isAtWork, isDone, targets) = (game.ItemAt(15, 15)!, false, false, new List<Vector2I>());
        // Lets the pine call Arlen: PlayAnimation sends him there to hammer and reports through
        // its callback when he is done. The three values must be set before that call.
        var call = building.Object.Add<RestoreAnimationTriggerController>();
        (call.MapItem, call.CharacterName, call.CharacterAnimationName) = (building, "Arlen", "Hammer");
        // Notes the goal of each walk that Arlen begins before the work is done. One entry is
        // right, the walk to the building; a second would be a walk to another pine or to the
        // tapped cell 1, 1.
        game.Signals.Subscribe<CharacterMoveStartedSignal>(signal =>
        {
            if (!isDone && signal.CharacterModel.TemplateName == "Arlen") targets.Add(signal.Path.GetLastCell());
        });
        game.Signals.Subscribe<CharacterRestoreAnimationSignal>(() => isAtWork = true);
        call.PlayAnimation(() => isDone = true);
        game.Loop.RunUntil(() => isAtWork);
        game.Get<ICharacterMoveManager>().MoveSomeoneToCell(new(1, 1), onComplete: null); // the player taps on the ground
        game.Loop.RunUntil(() => isDone, maxSeconds: 15);
        Assert.Contains(Assert.Single(targets), new RectIntNeighbourIterator(building.Definition.Rect, includeDiagonal: true));
        game.UntilCleared();
        // The six pines have cost 60 of the 100, thus 10 each: none was forgotten or paid twice
        // while Arlen was busy.
        Assert.Equal(40, game.Energy);
    }

    [Fact]
    public void Whoever_has_mended_a_building_clears_at_once_what_waits()
    {
        // Arlen is the one person on the island, so the pine can't go to anybody else while he
        // hammers.
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 15, 15), people: ["Arlen"]);
        var (isDone, isSent) = (false, false);
        game.Signals.Subscribe<MapItemRemoveProcessStartedSignal>(() => isSent = true);
        game.Signals.Fire(new CharacterRestoreAnimationSignal("Hammer", "Arlen", 0, () => isDone = true));
        game.Removals.TryRemoveMapItem(game.ItemAt(15, 15)!, false, true);
        Assert.False(isSent);
        game.Loop.RunUntil(() => isDone, maxSeconds: 15);
        // These two frames are the delay allowed between the last stroke and the start of the
        // clearing.
        game.Loop.Frames(2);
        Assert.True(isSent);
    }

    [Fact]
    public void Whoever_is_asked_twice_for_the_same_is_kept_until_the_second_time_is_over()
    {
        using var game = new TouchGame(TouchGame.Island(), people: ["Arlen"]);
        var (ends, moves) = (0, game.Get<ICharacterMoveManager>());
        game.Signals.Subscribe<CharacterRestoreAnimationEndedSignal>(() => ends++);
        // Both calls name the same person and animation. The second mustn't end the first early,
        // which would raise ends within the half second; together they give one ended signal, and
        // by then the move lock is gone.
        for (var i = 0; i < 2; i++) game.Signals.Fire(new CharacterRestoreAnimationSignal("Hammer", "Arlen", 0, null));
        game.Loop.Seconds(0.5f);
        Assert.Equal((0, true), (ends, moves.HasMoveLock("Arlen")));
        game.Loop.RunUntil(() => ends == 1, maxSeconds: 15);
        Assert.False(moves.HasMoveLock("Arlen"));
    }

    /// <summary>
    /// Reads the definition from the map data of Base and not from an item on the map; an id that
    /// isn't there throws.
    /// </summary>
    private static MapItemDefinition FindCoop(TradeGame trade) =>
        trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId[TradeGame.Coop];

    /// <summary>In its window.</summary>
    private static MapItem Mend(TradeGame trade)
    {
        var coop = FindCoop(trade);
        var house = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(coop.Rect.Position)!;
        var window = trade.Get<PopupManager>().Show<RestorationPopup>(new RestorationPopupData(house))!;
        trade.Whole.Seconds(1);
        // The rise starts within the click itself, with no frame between, and the assertion holds
        // it to that. Callers count on it: a RunUntil that waits for the rise to end would
        // otherwise be over at its first check.
        window.RestoreButtonClick();
        Assert.True(RestorableItemBehaviour.IsRisingIn(house));
        return house;
    }
}
