/*
 * Plays whole scenes on running islands: layered barricades, reward baskets, tide chests, wheels
 * that open hedges, rain and strolling people. A test usually reveals an item, turns the camera to
 * it, acts by tap or through a manager, lets game time pass and then compares the item's stages,
 * the saved data or the inventory. CloseFor and sailing away and back check that the outcome
 * outlasts the scene. The helpers at the end share the waiting, because a tap or a walk takes
 * effect only after some time.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.PickOne;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Things that change, come and go, each on the island where players meet it.</summary>
public sealed class LivingIslandsTests
{
    private const string Barricade = "MultipleItems_Barricade_4_1";
    private const string Basket = "SelectableRewardItem_GiftBasket_3_1";
    private const string Wheel = "Other_SluiceWheel_3_1";
    private const string Hedge = "RemoteAltered_DryHedge_3_1";
    private const string TideChest = "TimerMapItem_TideChest_4_1";

    /// <summary>
    /// Clears all five layers by hand. The game is closed after the second and the island left
    /// after the third, so progress has to survive both a restart and a change of map in the middle
    /// of the place.
    /// </summary>
    [Fact]
    public void One_layer_after_the_other_opens_the_door()
    {
        using var game = LivingIsland.Start("BramsDen");
        var kinds = new List<string>();
        for (var layer = 0; layer < 5; layer++)
        {
            // The place keeps its id while its layers change, so the item is looked up anew in
            // each round. The one from the round before belongs to a layer that is gone.
            var item = game.Reveal(Barricade);
            LookAt(game, item);
            kinds.Add(item.Definition.ItemSubType);
            Clear(game, item);
            // No hint leads there
            Assert.False(game.Get<MapItemSearcher>().FindAllMapItemsInMap("BramsDen", item.Definition.ItemType, kinds[^1]).Found);
            if (layer == 1) game.CloseFor(60);
            if (layer == 2) SailHomeAndBack(game);
        }

        Assert.Equal(["Boards", "Cobbles", "OldNet", "DoorBolt", "Doormat"], kinds);
        Assert.False(game.IsOnMap(Barricade));
        game.CloseFor(60);
        Assert.True(game.Get<MapClearDataManager>().IsPositionCleared("BramsDen", new(12, 20)));
        Assert.Empty(game.Errors);
    }

    /// <summary>Somebody was on their way there when the fuse was lit, and was quicker.</summary>
    [Fact]
    public void A_blast_leaves_the_layer_alone_that_came_meanwhile()
    {
        using var game = LivingIsland.Start("BramsDen");
        var boards = game.Reveal(Barricade);
        // Moves only the data on to the next layer. The item in hand still shows the boards, just
        // as it would for a blast that chose its targets earlier.
        game.Get<ItemRemoval>().RemoveMapDataOnly(boards.Definition);
        game.Get<PowerUpClearing>().Remove([boards]);
        var left = game.Get<IMapPlacementDataManager>().GetMapDataModel("BramsDen")!.MapItemDefinitionsByDefinitionId[Barricade];
        // The boards were layer one and the cobbles are layer two. If the blast went by the place
        // instead of the layer it was aimed at, the cobbles would be gone too.
        Assert.Equal("Cobbles", left.ItemSubType);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// While the boards are being worked on, nothing may be found at their cell, even when the
    /// clouds refresh. The cobbles may appear only once the boards' object is inactive.
    /// </summary>
    [Fact]
    public void The_next_layer_waits_until_the_one_before_has_gone()
    {
        using var game = LivingIsland.Start("BramsDen");
        var boards = game.Reveal(Barricade);
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(boards, isApplicationQuiting: false, partialRemovable: true);
        game.RunUntil(() => game.Get<ClearingQueue>().GetItemsAtWork().Contains(boards), maxSeconds: 60);
        // Refreshing the clouds is the moment at which the next layer might be put on the map too
        // early, so it is done on purpose in the middle of the work.
        game.Get<ICloudManager>().RefreshComponents();
        Assert.Null(FindItem());
        game.RunUntil(() => !boards.Object.ActiveInHierarchy, maxSeconds: 60);
        Assert.Equal("Cobbles", FindItem()?.Definition.ItemSubType);
        // Having the right kind is not enough: the item must also have something to draw.
        Assert.NotEmpty(FindItem()!.Renderers);
        Assert.Empty(game.Errors);

        // Searches by cell, because the id is the same for both layers. The position comes from
        // the boards' definition, which the test keeps after they have gone.
        MapItem? FindItem() =>
            game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(boards.Definition.Rect.Position);
    }

    /// <summary>
    /// Two restorable buildings follow each other in one place. Mending the first must not make the
    /// second look mended, although they share the id under which the place is known.
    /// </summary>
    [Fact]
    public void A_ruin_that_comes_after_a_mended_one_is_a_ruin()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "BramsDen";
            options.Content = content => content.ChangeMap("BramsDen", map =>
            {
                // Only the first two layers are replaced, and the rest of the barricade stays as
                // it is in the content.
                var kinds = map.MultipleItemDefinitionById[Barricade].SubItemTypeTuples;
                (kinds[0], kinds[1]) = (new(MapItemType.RestorableBuilding, "CampTent"), new(MapItemType.RestorableBuilding, "Jetty"));
            });
        });
        game.TapTitleAway();
        game.Get<IRestorationManager>().AutoCompleteRestoration("BramsDen", game.Reveal(Barricade).Definition);
        game.Seconds(1);
        var jetty = game.Reveal(Barricade);
        Assert.Equal("Jetty", jetty.Definition.ItemSubType);
        // The first stage is the ruin and the second the mended building, so only the first may be
        // active.
        Assert.Equal([true, false], jetty.StageRoots.Select(stage => stage.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Closing the popup with Escape must leave the basket where it is. Taking a gift removes it
    /// and pays once, however often a gift is chosen afterwards.
    /// </summary>
    [Fact]
    public void A_basket_gives_one_of_its_gifts()
    {
        using var game = LivingIsland.Start("GardensOfGold");
        game.Reveal(Hedge, Basket);
        LookAt(game, game.Reveal(Basket));
        OpenBasket();
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(game.IsOnMap(Basket));

        var energy = game.Count(ExchangeType.Score, ScoreType.Energy);
        OpenBasket();
        game.Tap("TakeButton");
        // The list is copied first, because a click may change the popup while it is being walked
        // through. None of these clicks may add to the 25 energy expected below.
        foreach (var gift in Scenes.All<SelectableRewardPopupItem>().ToList()) gift.selectionButton.Clicked.Invoke(); // too late
        game.Frames(2);
        // The basket is gone after two frames, but the energy is compared only four seconds later,
        // when the reward has had time to arrive.
        Assert.False(game.IsOnMap(Basket));
        game.Seconds(4);
        Assert.Equal(energy + 25, game.Count(ExchangeType.Score, ScoreType.Energy));
        Assert.Empty(game.Errors);

        void OpenBasket()
        {
            game.Tap(Basket);
            game.RunUntil(() => game.IsShown("TakeButton"));
            game.Seconds(1);
        }
    }

    [Fact]
    public void Of_many_gifts_a_basket_offers_as_many_as_can_be_seen()
    {
        using var game = TestGame.Start(options => options.Content = content =>
            content.ChangeTable("SelectableRewardGroupInfoCollection", table =>
            {
                var gifts = table["SelectionInfos"]!.AsArray();
                // A JSON node can have only one parent, so adding the first gift itself a second
                // time would throw. Each round therefore adds a deep copy.
                for (var more = 0; more < 5; more++) gifts.Add(gifts[0]!.DeepClone());
            }));
        game.Get<ISelectableRewardManager>().ShowSelectionRewardPopup(() => { });
        game.Seconds(1);
        Assert.Equal(3, game.Get<PopupManager>().GetActivePopup<SelectableRewardPopup>()!.LayoutRoot.Children.Count);
    }

    /// <summary>
    /// One chest is opened for 15 energy, and two others stay behind. After 1000 seconds away they
    /// must be gone as well, without having been touched.
    /// </summary>
    [Fact]
    public void The_tide_lends_its_chests_for_a_while()
    {
        using var game = LivingIsland.Start("BramsDen");
        LookAt(game, game.Reveal(TideChest));
        game.Get<IBuffManager>().AddBuff("IncreaseEnergyCap", new(), 10); // their bubbles have no price that could change
        var energy = game.Count(ExchangeType.Score, ScoreType.Energy);
        Assert.False(game.IsShown("OpenButton")); // nor a clock: nobody is hurried who only looks
        game.Tap(TideChest);
        game.Seconds(0.5f);
        game.Tap("OpenButton");
        game.Seconds(4);
        Assert.Equal(energy + 15, game.Count(ExchangeType.Score, ScoreType.Energy));
        var others = Chests();
        Assert.Equal(2, others);

        game.CloseFor(1000);
        game.Seconds(5);
        Assert.Equal(0, Chests());
        Assert.Empty(game.Errors);

        // Goes by the kind and not the id, since each chest has an id of its own. The map is
        // fetched on each call, so the count also holds after the game was closed.
        int Chests() => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Count(item => item.Definition.ItemSubType == "TideChest");
    }

    [Fact]
    public void A_chest_at_the_edge_of_the_fog_is_as_pale_as_before_once_nobody_asks_for_it()
    {
        using var game = LivingIsland.Start("BramsDen");
        var chest = game.Reveal(TideChest);
        chest.SetGhostView();
        // Taken after the ghost view is set, so this is the pale material to which the chest has
        // to return.
        var plain = chest.Renderers[0].Material;
        LookAt(game, chest);
        game.Tap(TideChest);
        Assert.NotEqual(plain, chest.Renderers[0].Material);
        // Touching the ground takes the selection away. Material and view state are then compared
        // together, since a chest could regain one without the other.
        game.Get<SignalBus>().Fire(new GroundTouchSuccessSignal(GroundColliderType.Ground));
        Assert.Equal((plain, MapItemViewState.Ghost), (chest.Renderers[0].Material, chest.ViewState));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Goes through the ways in which a wheel can be left unfinished, by turning back and by
    /// running out of energy, and checks each time that the hedge stays shut. Only the finished
    /// wheel opens it, and that must survive a restart.
    /// </summary>
    [Fact]
    public void A_wheel_opens_its_hedge_for_good()
    {
        using var game = LivingIsland.Start("GardensOfGold");
        var wheel = game.Reveal(Wheel, "Other_SluiceWheel_3_2");
        var remote = game.Get<IRemoteMapItemsManager>();
        Assert.False(remote.IsAlteredMapItemCompleted("GardensOfGold", Hedge));
        LookAt(game, wheel);
        SetOutAndTurnBack(game, wheel);
        Assert.False(remote.IsAlteredMapItemCompleted("GardensOfGold", Hedge));
        // One energy pays for a part of the wheel only. The wait below ends as soon as the save
        // holds that part.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(wheel, isApplicationQuiting: false, partialRemovable: true);
        game.RunUntil(() => game.Get<MapClearDataManager>().GetPartiallyClearedData(wheel.Definition) != null, maxSeconds: 60);
        game.Seconds(5);
        game.Press(Key.Enter); // a sandwich, for whoever is tired
        game.Seconds(2);
        Assert.False(remote.IsAlteredMapItemCompleted("GardensOfGold", Hedge)); // the wheel still stands
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        Clear(game, wheel);
        Assert.True(remote.IsAlteredMapItemCompleted("GardensOfGold", Hedge));
        game.CloseFor(60);
        Assert.True(game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted("GardensOfGold", Hedge));
        // The second hedge has not had its wheel turned, so completion must be kept for each id
        // and not for the whole island.
        Assert.False(game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted("GardensOfGold", "RemoteAltered_DryHedge_3_2"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Items that are finished can still stand in the way. The test takes those that border on
    /// reachable ground and demands that they are completed and yet not reachable themselves.
    /// </summary>
    [Fact]
    public void Nobody_walks_through_lit_storm_lamps_or_the_healed_seal()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3106);
        game.Reveal("RemoteAltered_LampFoot_4_2");
        var ways = game.Get<INavigationManager>();
        var inReach = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Select(item => item.Definition)
            .Where(item => item.ItemType.IsRemoteAltered()
                && ways.IsAnyNeighbourInNavGroup("BramsDen", item.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false)).ToList();
        // The kinds are reduced to distinct ones and sorted ordinally, so neither the number of
        // lamps nor their order on the map matters. Naming both also keeps the check below from
        // passing on an empty list.
        Assert.Equal(["LampFoot", "SealTea"], inReach.Select(item => item.ItemSubType).Distinct().Order(StringComparer.Ordinal));
        Assert.All(inReach, item =>
        {
            Assert.True(game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted("BramsDen", item.Id!));
            Assert.False(ways.IsCellInNavGroup("BramsDen", item.Rect.Position, NavigationGroupType.Reachable, allowDirtiedMap: false));
        });
    }

    /// <summary>
    /// The wheel is finished while the camera is far from the hedge. The hedge must keep its old
    /// stage and a signpost must show until the camera gets there; then the stage changes and the
    /// signpost goes.
    /// </summary>
    [Fact]
    public void A_hedge_steps_aside_when_somebody_sees_it()
    {
        using var game = LivingIsland.Start("GardensOfGold");
        var wheel = game.Reveal(Wheel, Hedge);
        var hedge = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.Id == Hedge);
        LookAt(game, wheel);
        // 25 cells away on both axes puts the hedge out of sight before the wheel is started, so
        // the change has to wait.
        game.Get<ICameraController>().SetPositionAndZoom(hedge.Definition.Rect.Position + new Vector2I(25, 25), 0);
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(wheel, isApplicationQuiting: false, partialRemovable: false);
        game.RunUntil(() => !wheel.Object.ActiveInHierarchy, maxSeconds: 60);
        // Leaves ample time for the hedge to change too early. Without this wait the next check
        // could pass merely because nothing had happened yet.
        game.Seconds(15);
        Assert.True(hedge.StageRoots[0].ActiveSelf);
        Assert.NotNull(game.Get<GuidePictures>().Signpost);
        game.Get<ICameraController>().SetPositionAndZoom(hedge.Definition.Rect.Position, 0);
        game.Seconds(4);
        Assert.Equal((false, true), (hedge.StageRoots[0].ActiveSelf, hedge.StageRoots[1].ActiveSelf));
        Assert.Null(game.Get<GuidePictures>().Signpost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_the_story_hides_shows_itself_as_it_is_by_then()
    {
        using var game = LivingIsland.Start("GardensOfGold");
        var wheel = game.Reveal(Wheel, Hedge);
        var hedge = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.Id == Hedge);
        LookAt(game, wheel);
        // With its object inactive, the hedge cannot play its change while the wheel is cleared.
        // Activating it again must show the second stage at once, as no time passes before the
        // check.
        hedge.Object.SetActive(false);
        Clear(game, wheel);
        hedge.Object.SetActive(true);
        Assert.Equal((false, true), (hedge.StageRoots[0].ActiveSelf, hedge.StageRoots[1].ActiveSelf));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_hedge_with_two_wheels_waits_for_both()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "GardensOfGold";
            // The hedge now lists two wheels as its switches, so each one alone must leave it
            // closed.
            options.Content = content =>
                content.ChangeMap("GardensOfGold", map => map.RemoteSwitchMapItems[Hedge].Add("Other_SluiceWheel_3_2"));
        });
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        var wheel = game.Reveal(Wheel, "Other_SluiceWheel_3_2");
        LookAt(game, wheel);
        Clear(game, wheel);
        Assert.False(IsOpen());
        game.CloseFor(60);
        game.Reveal(Hedge, "Other_SluiceWheel_3_2");
        Assert.False(IsOpen());
        var other = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId["Other_SluiceWheel_3_2"];
        // Clears the second wheel in the data only, without a walk or a scene. The hedge therefore
        // has to work out its state from the save when the game is opened again.
        game.Get<MapClearDataManager>().ClearItem(other);
        game.CloseFor(60);
        game.Reveal(Hedge);
        Assert.True(IsOpen());

        // Asks for the manager on each call instead of keeping it, because the game is closed and
        // opened between the checks.
        bool IsOpen() => game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted("GardensOfGold", Hedge);
    }

    /// <summary>
    /// The rain must stop when the den is mended and stay away after a restart, even if the saved
    /// weather of the island is lost.
    /// </summary>
    [Fact]
    public void It_rains_until_the_den_is_mended()
    {
        using var game = LivingIsland.Start("BramsDen");
        Assert.True(IsRaining());
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var den = map.MapItemsController.CreateMapItem(map.MapDefinitions.MapItemDefinitionsById["RestorableBuilding_Den_4_1"]);
        game.Get<IRestorationManager>().AutoCompleteRestoration("BramsDen", den.Definition);
        game.Frames(2);
        Assert.False(IsRaining());
        game.CloseFor(60);
        Assert.False(IsRaining());
        // With the saved weather gone, only the mended den can tell that the rain is over. The
        // default of the island would bring it back.
        game.Get<NaturalElementsManager>().RemoveMapData("BramsDen"); // as if it had been mended while nobody was there
        game.CloseFor(60);
        Assert.False(IsRaining());

        bool IsRaining() => game.Get<NaturalElementsManager>().Object.GetBelow<ParticleEmitter>() != null;
    }

    /// <summary>At first no more than the landing is open, with six people on it.</summary>
    [Fact]
    public void Who_has_time_strolls_and_is_in_nobodys_way()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (people, map) = (game.Get<ICharacterManager>(), game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!);
        // These are the places before anybody strolls. Standing there is allowed even in front of
        // a goal, since nobody chose that spot on a stroll.
        var (strolls, usual) = (new List<string>(), people.GetAllCharacters().ConvertAll(person => person.GetModel().CellPosition));
        // Subscribed before the title is tapped away, so that no stroll can end unseen.
        game.Get<SignalBus>().Subscribe<CharacterIdleMoveEndedSignal>(signal =>
        {
            strolls.Add(signal.CharacterName);
            var place = people.GetCharacterController(signal.CharacterName)!.GetModel().CellPosition;
            // The three cells one step further on x, on y and on both are the ones a person would
            // cover. A cell without an item gives null, which does not count as essential.
            foreach (var behind in new[] { new Vector2I(1, 0), new(0, 1), new(1, 1) })
                Assert.False(!usual.Contains(place) && map.MapItemDefinitionsByRectPositions.GetValueOrDefault(place + behind)
                    ?.IsEssential == true, $"{signal.CharacterName} hides a goal from {place}");
            // Others may pass
            Assert.Single(people.GetAllCharacters(), other => other.GetModel().CellPosition == place && !other.MoveController.IsMoving());
        });
        game.TapTitleAway();
        game.Seconds(150);
        Assert.True(strolls.Distinct().Count() >= 5, string.Join(", ", strolls)); // all but the one or two who had something to do
        Assert.Empty(game.Errors);
    }

    private static void LookAt(TestGame game, MapItem item)
    {
        // Lets running scenes and camera moves end first, as they could otherwise pull the camera
        // away again.
        game.Seconds(5);
        game.Get<ICameraController>().MoveAndNormalizedZoom(item.Definition.Rect.Position, 0.2f, 0.1f, null);
        game.Seconds(1);
    }

    private static void SailHomeAndBack(TestGame game)
    {
        // Has to be read before sailing, because the active index changes on the way.
        var island = game.Get<MapLoadManager>().GetActiveMapIndex()!;
        foreach (var map in new[] { MapTypeHelper.BaseMapIndex, island }) game.SailTo(map);
    }

    private static void SetOutAndTurnBack(TestGame game, MapItem item)
    {
        var walker = game.Get<ICharacterManager>().GetAllCharacters().ConvertAll(character => character.MoveController);
        game.RunUntil(() => !walker.Exists(character => character.IsMoving())); // or somebody on a stroll would turn back
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
        game.RunUntil(() => walker.Exists(character => character.IsMoving()));
        // It is not known who was sent, so everybody is stopped. That is harmless for those who
        // stand still.
        foreach (var character in walker) character.StopMoveSequence();
        game.Seconds(1);
    }

    /// <summary>
    /// Taps until the item leaves its normal view, then waits for the work to end. The first tap
    /// may only select it, and three tries keep a tap that has no effect from repeating forever.
    /// </summary>
    private static void Clear(TestGame game, MapItem item)
    {
        for (var tries = 0; tries < 3 && item.ViewState == MapItemViewState.Normal; tries++)
        {
            game.Loop.Finger.Tap(game.PlaceOnMap(item.Definition.Id!)); // or its own price, where that hangs before it
            game.Seconds(0.5f);
        }

        game.RunUntil(() => !item.Object.ActiveInHierarchy, maxSeconds: 60);
        // Rewards and whatever the clearing sets off still need time after the object has gone.
        game.Seconds(5);
    }
}
