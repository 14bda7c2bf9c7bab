/*
 * Plays a running game through the life of a decoration: owned, tried out in the window, put on a
 * stand, moved, bought, hinted at, and found again after a break. Each test starts a game of its
 * own, reveals the stands it needs, acts through the managers, signals, keys or taps, and lets
 * game time pass before it reads the scene. Bookkeeping is asked of the decoration manager, while
 * StandingOn and HeightOf look at the items that are visible, so the two can be held against each
 * other. PlaceBook and SkipScene carry the steps shared by the tests of the book that starts a
 * cutscene.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Game.Tests.Voyages.DecorationGame;

namespace BrindleCove.Game.Tests.Voyages;

public class DecorationTests
{
    /// <summary>
    /// An item type, not a definition id. PlaceBook looks up the owned model of this type to get
    /// the id that a slot takes.
    /// </summary>
    private const int Book = 2006;

    /// <summary>
    /// Follows one tub from the store to the plinth, to the lamp stand, over a break and back into
    /// the store. Count and place are compared as one pair, so a tub that is visible but still
    /// counted as unplaced fails as well.
    /// </summary>
    [Fact]
    public void A_decoration_is_placed_moved_and_stored_again()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        var decorations = game.Get<IDecorationManager>();
        // Counts are asked by type, but slots take the definition id of the owned model.
        var tub = decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId;

        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth), tub);
        // The manager has booked the item already; the wait is for the scene, which StandingOn
        // reads.
        game.Seconds(0.5f);
        Assert.Equal((0, Plinth), (decorations.GetUnPlacedItemCount(PearTub), StandingOn()));

        // Moving takes two steps: the plinth gives the tub up before the lamp stand gets it.
        // Removing goes by slot id, replacing by the revealed map item.
        decorations.RemoveDecorationItemToSlot(Plinth, tub);
        decorations.ReplaceDecorationItemInSlot(game.Reveal(LampStand), tub);
        game.CloseFor(60);
        game.Reveal(LampStand);
        game.Seconds(1);
        // The manager is fetched again after CloseFor, as is the stand through Reveal, instead of
        // using references from before the break.
        decorations = game.Get<IDecorationManager>();
        Assert.Equal((0, LampStand), (decorations.GetUnPlacedItemCount(PearTub), StandingOn()));

        var mill = decorations.GetDecorationItemModelByType(Windmill)!.DecorationItemDefinitionId;
        decorations.PlaceDecorationItemToSlot(LampStand, mill, isFlipped: false); // the tub gives way
        game.Seconds(0.5f);
        // The tub has gone from 0 to 1 in the store, and StandingOn is null because it looks for a
        // visible tub and not for the windmill.
        Assert.Equal((1, null), (decorations.GetUnPlacedItemCount(PearTub), StandingOn()));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// OnClick is called on the item itself, so the wait for a second click plays no part here.
    /// SkipScene waits for a scene to play, and the window for choosing decorations must not be
    /// shown afterwards.
    /// </summary>
    [Theory]
    [InlineData(2046)]
    [InlineData(3309)] // a quest of another island
    public void Whoever_knows_the_story_of_the_keepers_book_reads_it_again(int quest)
    {
        using var game = DecorationGame.Start(Book);
        PlaceBook(game, quest).OnClick();
        SkipScene(game);
        Assert.False(game.IsShown(nameof(DecorationPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>The first click waits for a second one, and so the scene comes late.</summary>
    [Fact]
    public void An_impatient_hand_reads_the_keepers_book_only_once()
    {
        using var game = DecorationGame.Start(Book);
        var stand = PlaceBook(game, quest: 2046).DecorationSlotMapItem.Definition;
        // The camera is set and given a second before the place on the screen is read, because
        // both taps use that one point.
        game.Get<ICameraController>().SetPositionAndZoom(stand.Rect.Position, 0.4f);
        game.Seconds(1);
        var (book, begun) = (game.PlaceOf(stand.Id!), 0);
        // Subscribed after the book is placed and before the first tap, so the count covers the
        // scenes that the taps begin.
        game.Get<SignalBus>().Subscribe<CutscenePlayStartedSignal>(() => begun++);
        game.Loop.Finger.Tap(book);
        game.Seconds(0.6f);
        game.Loop.Finger.Tap(book);
        SkipScene(game);
        // The queue is idle by now. Three more seconds give a second scene the time to begin and
        // be counted.
        game.Seconds(3);
        Assert.Equal(1, begun);
        Assert.Empty(game.Errors);
    }

    /// <summary>What was looked at too late would stand there for ever.</summary>
    [Fact]
    public void No_key_leafs_through_a_window_that_closes()
    {
        using var game = DecorationGame.Start(PearTub);
        game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)));
        game.Seconds(1);
        // No time is let pass between the two keys, so the second one meets a window that is on
        // its way out. The tub is owned but never placed: if it is visible at the end, the right
        // arrow has chosen its card for a look.
        game.Press(Key.Escape);
        game.Press(Key.Right);
        game.Seconds(1);
        Assert.Null(StandingOn());
    }

    /// <summary>
    /// The scroll position has to outlast two things: going on to the next stand in the same
    /// window, and closing the window and opening it anew. A drift of 0.05 to either side of 0.6 is
    /// accepted.
    /// </summary>
    [Fact]
    public void The_next_place_is_adorned_from_where_the_player_has_left_the_cards()
    {
        using var game = DecorationGame.Start(PearTub);
        var popups = game.Get<PopupManager>();
        var popup = Open();
        popup.DecorationPopupScrollView.NormalizedPosition = new(0.6f, 1);
        game.Tap("NextPlace");
        game.Seconds(1);
        Assert.InRange(popup.DecorationPopupScrollView.NormalizedPosition.X, 0.55f, 0.65f);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.InRange(Open().DecorationPopupScrollView.NormalizedPosition.X, 0.55f, 0.65f);

        // Shows the window for the plinth and waits a second, so that callers set or read the
        // scroll position of cards that are laid out.
        DecorationPopup Open()
        {
            var opened = (DecorationPopup)popups.Show(new DecorationPopupData(game.Reveal(Plinth)))!;
            game.Seconds(1);
            return opened;
        }
    }

    /// <summary>Any stand will do, so the quest leads to another one if that of the task is taken.</summary>
    [Theory]
    [InlineData("DecorationSlot_LampStand_1_3")]
    [InlineData("DecorationSlot_LampStand_1_2")]
    public void Whoever_has_looked_what_there_is_to_buy_still_finds_what_a_quest_wants_there(string stand)
    {
        // The quest is reopened by its id; the shard is a decoration type that is owned from the
        // start, and its number is part of the name of its card.
        const int Quest = 2031, Shard = 2004;
        using var game = DecorationGame.Start(PearTub, Windmill, Shard);
        game.Reopen(Quest);
        var popups = game.Get<PopupManager>();
        var popup = (DecorationPopup)popups.Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        // Leaves the window on the sale filter and scrolled to the far end. If the next showing
        // simply kept both, the card of the owned shard could be out of reach for the tap below.
        popup.DecorationFilterArea.Chosen = (int)DecorationFilterType.Sale;
        popup.DecorationPopupScrollView.NormalizedPosition = new(1, 1);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        popups.Show(new DecorationPopupData(game.Reveal(stand)));
        game.Seconds(1);
        game.Tap($"Decoration_{Shard}");
        game.Seconds(1);
        game.Tap("PlaceButton");
        // Read straight after the tap, so the slot has to be booked as full without waiting for
        // the window to leave.
        Assert.Equal(DecorationItemSlotState.Full, game.Get<IDecorationManager>().GetSlotModel(stand).State);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The cases cover wide windows, a 4:3 one and one that is taller than wide, as the place of
    /// the stand on the screen depends on the shape of the window.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, Plinth)]
    [InlineData(1280, 800, LampStand)] // as tall as a bush
    [InlineData(1024, 768, Plinth)]
    [InlineData(600, 900, Plinth)]
    public void The_ring_of_light_lies_round_the_foot_of_the_stand_in_every_window(int width, int height, string id)
    {
        using var game = DecorationGame.Start();
        game.Loop.Window.Resize(new(width, height));
        var (stand, camera) = (game.Reveal(id), game.Get<ICameraController>().GetCamera());
        game.Get<PopupManager>().Show(new DecorationPopupData(stand));
        // Both places are read after this wait, when window and camera have had time to come to
        // rest.
        game.Seconds(2);
        var place = camera.WorldToScreen(stand.GetRectCenterWorldPosition());
        var ring = UIUtils.GetWorldRect(Scenes.All<PlaceRing>().Single().RectTransform);
        // The two are compared directly, so the rectangles of the interface and WorldToScreen have
        // to use the same units. The distance allowed grows with the ring: one that is 100 high
        // may be off by 5.
        Assert.InRange(Vector2.Distance(place, ring.Center), 0, ring.Height / 20);
    }

    [Fact]
    public void The_arrows_lead_round_all_stands_but_those_that_the_story_still_hides()
    {
        const int Sills = 2251;
        using var game = DecorationGame.Start();
        var (plinth, passed) = (game.Reveal(Plinth), new List<MapItem>());
        game.Reopen(Sills);
        // The quest is open again before visibility is checked, so the check works with the state
        // in which the story hides a sill.
        game.Get<IMapItemQuestVisibilityUpdater>().Check(new(3, 86));
        game.Get<SignalBus>().Subscribe<DecorationPopupSlotChangedSignal>(signal => passed.Add(signal.NewDecorationSlot));
        game.Get<PopupManager>().Show(new DecorationPopupData(plinth));
        game.Seconds(1);
        // Taps before it looks, since passed[^1] would throw on an empty list. The round ends when
        // the arrows come back to the plinth, so the plinth itself has to be among the stands they
        // visit.
        do game.Tap("NextPlace");
        while (passed[^1] != plinth);

        var stands = passed.ConvertAll(stand => stand.Definition.Id);
        // One sill has to be missing and its neighbour present, which shows that stands are left
        // out one by one and not as a whole kind.
        Assert.DoesNotContain("DecorationSlot_Sill_1_1", stands);
        Assert.Contains("DecorationSlot_Sill_1_2", stands);
    }

    [Fact]
    public void The_arrow_keys_lead_on_from_what_stands_there_and_back()
    {
        using var game = DecorationGame.Start(PearTub);
        var (decorations, plinth) = (game.Get<IDecorationManager>(), game.Reveal(Plinth));
        // With the tub placed first, the window opens on its card, which gives the arrow keys a
        // known place to start from and return to.
        decorations.ReplaceDecorationItemInSlot(plinth, decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(plinth))!;
        game.Seconds(1);
        // The background sprite serves as the mark of the chosen card: the same object means that
        // the choice hasn't moved.
        var chosen = popup.DecorationPlacedItem.Bg.Sprite;
        LoadingPanel.Show(); // nobody sees the cards
        game.Press(Key.Right);
        game.Seconds(1);
        // The panel is reached statically and has to be hidden again before the next key, which
        // must be heard.
        LoadingPanel.Hide();
        Assert.Same(chosen, popup.DecorationPlacedItem.Bg.Sprite);
        game.Press(Key.Right);
        game.Seconds(1);
        Assert.NotSame(chosen, popup.DecorationPlacedItem.Bg.Sprite);
        game.Press(Key.Left);
        game.Seconds(1);
        Assert.Same(chosen, popup.DecorationPlacedItem.Bg.Sprite);
        // Back on the card of what stands there, the window offers to take it away again.
        Assert.True(popup.RemoveButton.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_card_says_the_price_that_is_paid()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        // The discount is in force before the window opens, so card and button both have to work
        // out their price with it.
        game.Get<IBuffManager>().AddBuff("DecreaseGemRequirement", new(), 0.5f);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        game.Seconds(1);
        var card = Scenes.All<DecorationSelectItemView>().First(card => card.CurrencyArea.ActiveInHierarchy);
        card.Button.OnSubmit();
        game.Seconds(1);
        // Checked before the texts are compared, because a hidden button could agree with the card
        // without anybody seeing it.
        Assert.True(popup.GemButton.Object.ActiveInHierarchy);
        // The card is looked up again by the chosen type, which also ties the price to the choice
        // that the button acts on.
        Assert.Equal(popup.GemButton.PriceTag.Text, popup.FindCard(popup.ChosenType!.Value)!.CurrencyText.Text);
    }

    [Fact]
    public void A_finished_island_leaves_a_keepsake_at_once_and_only_one()
    {
        using var game = DecorationGame.Start();
        var (decorations, expeditions) = (game.Get<IDecorationManager>(), game.Get<IExpeditionManager>());
        expeditions.InitMapData("GardensOfGold");
        expeditions.FinishExpedition("GardensOfGold");
        // Asked with no time let pass, so finishing the island has to grant the tub within the
        // call. The count after the break then shows that starting again grants no second one.
        Assert.True(decorations.IsDecorationItemBought(PearTub));
        game.CloseFor(60);
        Assert.Equal(1, game.Count(ExchangeType.DecorationItem, PearTub));
        // The inventory is raised to 2 by hand. After the next start the manager must still have
        // one tub to place, not two.
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, PearTub, 2); // whatever else gives one
        game.CloseFor(60);
        Assert.Equal(1, game.Get<IDecorationManager>().GetUnPlacedItemCount(PearTub));
        Assert.Empty(game.Errors);
    }

    /// <summary>Any stand will do for a shard, so the one that is meant for it may be taken.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hint_for_a_stand_leads_to_a_free_one(bool isTaken)
    {
        using var game = DecorationGame.Start(PearTub);
        game.TapTitleAway();
        var (decorations, second) = (game.Get<IDecorationManager>(), "DecorationSlot_LampStand_1_2");
        // Reveal returns the map item of the first id it is given; the others are revealed along
        // with it. The plinth is free as well, so the hint has to pick by kind of stand and not
        // just any empty one.
        var stand = game.Reveal(LampStand, second, Plinth);
        if (isTaken)
            decorations.ReplaceDecorationItemInSlot(stand, decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId);
        // Stays null if no guide starts, which fails the comparison in both cases.
        string? shown = null;
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => shown = signal.Guide.Target?.Id);
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(992)!;
        game.Get<IStoryQuestManager>().ShowHint(new QuestTaskModel(quest, quest.Tasks[0]));
        game.Seconds(0.5f);
        Assert.Equal(isTaken ? second : LampStand, shown);
    }

    /// <summary>
    /// The second pass of the loop puts the windmill where the tub stands. The tub then goes from 0
    /// back to 1 in the store and the windmill from 1 to 0, so nothing is lost or doubled.
    /// </summary>
    [Fact]
    public void A_place_that_is_taken_gives_back_what_stood_there()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        var decorations = game.Get<IDecorationManager>();
        var plinth = game.Reveal(Plinth);
        foreach (var type in (int[])[PearTub, Windmill])
            decorations.ReplaceDecorationItemInSlot(plinth, decorations.GetDecorationItemModelByType(type)!.DecorationItemDefinitionId);

        Assert.Equal((1, 0), (decorations.GetUnPlacedItemCount(PearTub), decorations.GetUnPlacedItemCount(Windmill)));
    }

    /// <summary>It was put between old ones, and what it asks for stands elsewhere already.</summary>
    [Fact]
    public void A_quest_that_ends_by_itself_leaves_its_stand_as_it_is()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        var decorations = game.Get<IDecorationManager>();
        var (tub, windmill) = (IdOf(PearTub), IdOf(Windmill));
        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth), tub);
        decorations.ReplaceDecorationItemInSlot(game.Reveal(LampStand), windmill);
        // The task asks for the tub on the lamp stand, while the tub is on the plinth and the
        // windmill on the lamp stand. A handler that carried the task out would change both
        // places, so comparing both shows that it kept its hands off.
        game.Get<IStoryQuestManager>().GetTaskHandler(nameof(TaskType.PlaceDecoration))!.AutoCompleteTask("Base", new()
        {
            TaskParameters = KeyValueParameters.Of(
                (TaskParameterConstants.DECORATION_SLOT_ID, LampStand), (TaskParameterConstants.DECORATION_ITEM_TYPE, PearTub)),
        });
        Assert.Equal((tub, windmill), (StandsOn(Plinth), StandsOn(LampStand)));
        Assert.Empty(game.Errors);

        string IdOf(int type) => decorations.GetDecorationItemModelByType(type)!.DecorationItemDefinitionId;
        // Reads the booked state of the slot and not the scene, so no time has to pass before it
        // is asked.
        string StandsOn(string slot) => decorations.GetSlotModel(slot).DecorationItemDefinitionId;
    }

    [Fact]
    public void A_windmill_turns_on_its_card_and_on_its_plinth()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)));
        game.Seconds(1);
        game.Tap($"Decoration_{Windmill}");
        game.Seconds(1);
        // Exactly one animated picture may exist, that of the card. The next line asks the same of
        // the figure on the plinth, which is there for a look since nothing has been placed.
        Assert.Equal("Idle", Scenes.All<RigImage>().Single().Track0.Current?.Name);
        Assert.Equal("Idle", Scenes.All<DecorationItem>().Single(item => item.IsVisible).Figure!.Rig.Track0.Current?.Name);
        game.Tap($"Decoration_{PearTub}");
        game.Seconds(1);
        // Choosing the tub must do away with the animated picture altogether, not merely stop it.
        Assert.Empty(Scenes.All<RigImage>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Every_decoration_fits_on_its_stand()
    {
        using var game = DecorationGame.Start();
        var decorations = game.Get<IDecorationManager>();
        var plinth = game.Reveal(Plinth);
        foreach (var info in decorations.GetAllDecorationItemInfoList())
        {
            // Owning one gives the type a model, whose id the slot needs. The plinth is used
            // throughout, each item taking the place of the one before.
            game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, info.Type, 1);
            decorations.ReplaceDecorationItemInSlot(plinth,
                decorations.GetDecorationItemModelByType(info.Type)!.DecorationItemDefinitionId);
            game.Seconds(0.1f);
            Assert.InRange(HeightOf(info.Type), 0.5f, 3.5f);
        }
    }

    [Fact]
    public void Gems_buy_a_decoration_or_nothing_at_all()
    {
        using var game = DecorationGame.Start();
        var decorations = game.Get<IDecorationManager>();
        var price = decorations.GetDecorationItemInfoByType(Windmill)!.GemValue;

        // One gem too few: with a price of 50 the player holds 49, the purchase is refused, and
        // all 49 must still be there with nothing owned.
        SetGems(price - 1);
        Assert.False(decorations.BuyDecorationItemWithGem(Windmill, price));
        Assert.Equal((price - 1, false), (game.Count(ExchangeType.Score, ScoreType.Gem), decorations.IsDecorationItemBought(Windmill)));

        // The exact price is enough. It leaves no gems, and the windmill waits in the store to be
        // placed.
        SetGems(price);
        Assert.True(decorations.BuyDecorationItemWithGem(Windmill, price));
        Assert.Equal((0, true), (game.Count(ExchangeType.Score, ScoreType.Gem), decorations.IsAnyUnPlacedItemExist(Windmill)));

        void SetGems(int count) => game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, count);
    }

    /// <summary>
    /// With the limit at 15, the first case plays at level 14 and is refused, the second at 15 and
    /// is served, so the limit itself counts as reached.
    /// </summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void A_decoration_is_sold_from_its_level_on(int levelsAbove, bool isSold)
    {
        const int level = 15;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level + levelsAbove));
        var decorations = game.Get<IDecorationManager>();
        var windmill = decorations.GetDecorationItemInfoByType(Windmill)!;
        // The limit is set on the info of the running game, so the test doesn't hang on the table.
        // The gems match the price exactly, which leaves the level to decide.
        windmill.LevelLimit = level;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, windmill.GemValue);
        Assert.Equal(isSold, decorations.BuyDecorationItemWithGem(Windmill, windmill.GemValue));
    }

    [Fact]
    public void A_decoration_whose_object_is_gone_stands_there_as_a_parcel()
    {
        // The content is changed before the game loads it. The game doesn't enter by itself here,
        // so the test waits for the play button and then for the main scene without its fade.
        using var game = TestGame.Start(options => (options.Island, options.Content, options.Enters) = ("Base", LosePearTub, false));
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.Tap("PlayButton");
        game.RunUntil(() => game.IsInMainScene && !game.IsShown("Fade"));
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, PearTub, 1);
        var decorations = game.Get<IDecorationManager>();
        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth),
            decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);

        Assert.Equal(Plinth, StandingOn());
        Assert.InRange(HeightOf(PearTub), 0.5f, 3.5f);
        // Exactly one error is expected: silence would fail, and so would the same complaint made
        // twice.
        Assert.Contains("The decoration template is missing", Assert.Single(game.Errors));
    }

    /// <summary>
    /// Puts the owned book on its stand and returns the item that stands there. The quest is
    /// written to the behaviour in the scene, which exists only after the item has appeared, and
    /// has to be set before the caller clicks.
    /// </summary>
    private static DecorationItem PlaceBook(TestGame game, int quest)
    {
        game.TapTitleAway();
        var decorations = game.Get<IDecorationManager>();
        decorations.ReplaceDecorationItemInSlot(game.Reveal("DecorationSlot_BookStand_1_1"),
            decorations.GetDecorationItemModelByType(Book)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);
        Scenes.First<TellingDecorationItemBehaviour>()!.QuestId = quest;
        return Scenes.All<DecorationItem>().Single(item => item.Type == Book);
    }

    /// <summary>
    /// Skipping needs a scene that plays, so this waits for one first. It returns when the queue is
    /// idle, so that callers look at a game which has finished with the scene.
    /// </summary>
    private static void SkipScene(TestGame game)
    {
        game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying());
        game.Seconds(1);
        game.Get<CutscenePlayer>().Skip();
        game.RunUntil(() => game.Get<ICutscenePlayQueue>().IsIdle);
    }

    /// <summary>
    /// Hands the game an altered copy of the table and leaves the file on disk as it is. The quotes
    /// are part of the search, so just the whole name is replaced: a longer name such as
    /// "PearTubLid" would stay.
    /// </summary>
    private static void LosePearTub(TestContent content)
    {
        const string Table = "DecorationItems";
        var file = Path.Combine(content.Folder, "collections", Table + ".json");
        content.Add("collections",
            new() { [Table] = File.ReadAllText(file).Replace("\"PearTub\"", "\"NoSuchTub\"", StringComparison.Ordinal) });
    }

    /// <summary>
    /// Throws unless exactly one item of the type is visible, so calling it also checks that the
    /// item is there and not doubled.
    /// </summary>
    private static float HeightOf(int type) =>
        Scenes.All<DecorationItem>().Single(item => item.Type == type && item.IsVisible).Renderer.Bounds.Size.Y;

    /// <summary>
    /// Gives the slot id of the visible tub, or null if none is seen. Two visible tubs throw, so a
    /// copy left behind by a move can't go unnoticed.
    /// </summary>
    private static string? StandingOn() =>
        Scenes.All<DecorationItem>().Where(item => item.Type == PearTub && item.IsVisible)
            .Select(item => item.DecorationSlotMapItem.Definition.Id).SingleOrDefault();
}
