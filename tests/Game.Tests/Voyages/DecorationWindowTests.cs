/*
 * Tests the window in which a player chooses a decoration for a stand: how it opens, what its
 * cards, filters and prices show, and how it gives way to the map again. A test reveals a stand,
 * usually shows DecorationPopup for it, and works the cards and buttons by finger, key or direct
 * submit, with waits between the steps. Trying a decoration out and placing it are kept apart:
 * Standing tells what is visible on a stand, and the decoration manager tells what is still in the
 * store. Other tests leave the window out and ask the filters or the manager directly.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using static BrindleCove.Game.Tests.Voyages.DecorationGame;

namespace BrindleCove.Game.Tests.Voyages;

public sealed class DecorationWindowTests
{
    /// <summary>
    /// A type that gives gifts, counted down in the RemainClaimLimit of its model. It is a constant
    /// because it also serves as data for theories.
    /// </summary>
    private const int LetterBox = 2023;

    /// <summary>The first click moves the card to the middle.</summary>
    [Fact]
    public void A_double_click_chooses_the_card_that_was_clicked()
    {
        using var game = DecorationGame.Start(PearTub);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        game.Seconds(1);
        var cards = popup.DecorationPopupScrollView;
        // Picks the last card that lies wholly inside the viewport, far from the middle, so that
        // the first click has a way to move it. CellOf can give null for an index, hence the
        // check.
        var right = UIUtils.GetWorldRect(cards.Viewport).XMax;
        var card = Enumerable.Range(0, cards.Items.Count).Select(cards.CellOf)
            .Last(card => card != null && UIUtils.GetWorldRect(card.RectTransform).XMax <= right)!;
        // Type and place are noted before the first tap. Afterwards the cards slide, and another
        // one may lie under the same point when the second tap lands there; the choice must still
        // be the card noted here.
        var (wanted, place) = (cards.Items[card.Index].DecorationItemInfo.Type, UIUtils.GetWorldRect(card.RectTransform).Center);
        game.Loop.Finger.Tap(place);
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        Assert.Equal(wanted, popup.ChosenType);
    }

    /// <summary>The click waits for a second one, and meanwhile a quest may end by itself.</summary>
    [Fact]
    public void A_scene_that_begins_just_after_the_click_on_a_stand_is_told_before_the_window_opens()
    {
        using var game = DecorationGame.Start(PearTub);
        game.TapTitleAway();
        // The queue is fetched as its class and not as its interface, and serves both to add a
        // scene and to ask whether one plays.
        var (stand, scenes) = (game.Reveal(LampStand), game.Get<CutscenePlayQueue>());
        game.Get<ICameraController>().SetPositionAndZoom(stand.Definition.Rect.Position, 0.4f);
        game.Seconds(1);
        game.Tap(LampStand);
        // Added with no wait after the tap, so the scene comes in while the click is still
        // pending.
        scenes.EnqueueWanted("cs_2046_again", "Base");
        game.Seconds(2);
        // The scene has to be playing and the window held back, although two seconds have gone by
        // since the click.
        Assert.Equal((true, false), (scenes.IsPlaying(), game.IsShown(nameof(DecorationPopup))));
        game.Get<CutscenePlayer>().Skip();
        // The click isn't lost: once the scene is skipped, the window opens without another tap.
        game.RunUntil(() => game.IsShown(nameof(DecorationPopup)));
        Assert.True(scenes.IsIdle);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_stand_that_waits_for_an_island_says_for_which_and_opens_no_window()
    {
        const int Quest = 798;
        using var game = DecorationGame.Start();
        var (stand, popups) = (game.Reveal(Plinth).GetMapItemBehaviour<DecorationSlotItemBehaviour>()!, game.Get<PopupManager>());
        // The first reason to wait is set on the stand itself. The second one below comes from a
        // reopened quest, and the requirements are emptied before it so that the quest alone has
        // to supply the island.
        stand.ExpeditionRequirements = new Dictionary<string, string> { ["1"] = "GlimmerLake" };
        AssertWaitsFor("GlimmerLake");
        stand.ExpeditionRequirements = new Dictionary<string, string>();
        game.Reopen(Quest);
        AssertWaitsFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(Quest)!.MapIndex);

        // Calls the click handler directly, which has to answer false. The expected name is looked
        // up from the translation key of the island, and the popups are hidden at the end so that
        // the next call doesn't read the text of this one.
        void AssertWaitsFor(string island)
        {
            Assert.False(stand.MapItemOnClickHandler());
            game.Seconds(1);
            var name = game.Get<LocalizationManager>().GetLocalizedString(game.Get<MapInfoManager>().GetMapInfo(island)!.TranslationKey);
            Assert.Equal("Opens after " + name, popups.GetActivePopup<FeatureUnlockPopup>()?.ShortDescText.Text);
            Assert.False(popups.IsOpen<DecorationPopup>());
            popups.HideActivePopups();
            game.Seconds(1);
        }
    }

    [Fact]
    public void What_stands_there_goes_back_into_the_store_and_out_again()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        var decorations = game.Get<IDecorationManager>();
        var stand = game.Reveal(Plinth);
        decorations.ReplaceDecorationItemInSlot(stand, decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(stand))!;
        game.Seconds(1);
        // The window opens with what stands there already chosen, so the remove button acts on the
        // tub.
        Assert.Equal(PearTub, popup.ChosenType);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popup.RemoveButton.Rect()));
        game.Seconds(0.5f);
        // Removing books the tub back at once, clears the choice and hides the button, all while
        // the window stays open.
        Assert.Equal((1, null, false), (decorations.GetUnPlacedItemCount(PearTub), popup.ChosenType, popup.RemoveButton.Object.ActiveSelf));
        Assert.Empty(Standing(stand));

        popup.FindCard(PearTub)!.Button.OnSubmit();
        game.Seconds(0.5f);
        Assert.Equal([PearTub], Standing(stand)); // a first look
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popup.PlaceButton.Rect()));
        game.Seconds(1);
        // Choosing the card made the tub visible; the place button is what takes it out of the
        // store and closes the window. The two are checked together, and then the tub must still
        // be standing.
        Assert.Equal((0, false), (decorations.GetUnPlacedItemCount(PearTub), game.Get<PopupManager>().IsAnyPopupOpen()));
        Assert.Equal([PearTub], Standing(stand));
        Assert.Empty(game.Errors);
    }

    /// <summary>The window leaves, and the island lies where its arrows and cards were.</summary>
    [Theory]
    [InlineData(0.8f, false)]
    [InlineData(2.5f, true)]
    public void Whoever_wants_to_go_on_to_the_next_place_clicks_nothing_behind_it(float seconds, bool isHeard)
    {
        // The same tap is made twice over in two runs: 0.8 seconds after placing it must be
        // swallowed, and after 2.5 seconds the map must hear it. The window is closed in both
        // cases, so its absence alone doesn't open the map to clicks.
        using var game = DecorationGame.Start(PearTub);
        game.TapTitleAway();
        var (stand, isTouched) = (game.Reveal(Plinth), false);
        game.Get<ICameraController>().SetPositionAndZoom(stand.Definition.Rect.Position, 0);
        game.Seconds(1);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(stand))!;
        game.Seconds(1);
        popup.FindCard(PearTub)!.Button.OnSubmit();
        game.Seconds(0.5f);
        var place = game.PlaceOnMap(Plinth);
        // Moves the arrow over the plinth on the screen, so that one point first belongs to the
        // arrow and, once the window has gone, to the stand.
        popup.DecorationHeaderArea.RightArrow.Transform.Position = new(place, 0);
        game.Tap("PlaceButton");
        game.Seconds(seconds);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // Subscribed after the decoration is placed, so that only the tap below can set the flag.
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(() => isTouched = true);
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        // The pointer is announced as a mouse at that place before it clicks. The next test makes
        // the opposite case with a finger.
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Loop.Finger.Tap(place);
        game.Seconds(0.2f);
        Assert.Equal(isHeard, isTouched);
    }

    [Fact]
    public void A_finger_that_has_placed_something_finds_the_buttons_at_once()
    {
        using var game = DecorationGame.Start(PearTub);
        game.TapTitleAway();
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        game.Seconds(1);
        popup.FindCard(PearTub)!.Button.OnSubmit();
        game.Seconds(0.5f);
        game.Tap("PlaceButton");
        game.Seconds(0.8f);
        // Makes sure that the game takes the player for one without a mouse, which is what sets
        // this case apart from the one above at the same 0.8 seconds.
        Assert.False(Input.HasMouse);
        var button = UIUtils.GetWorldRectCenter(game.Get<SettingsArea>().Button.RectTransform);
        // Asks what lies uppermost at the middle of the settings button and climbs from there to
        // the button that holds it. Anything left lying over it, or nothing found at all, fails
        // the comparison.
        Assert.Equal(game.Get<SettingsArea>().Button, EventSystem.TopUiAt(button)?.GetAbove<Button>());
    }

    [Fact]
    public void A_card_and_the_button_that_buys_it_name_the_same_price_when_a_discount_begins()
    {
        using var game = DecorationGame.Start();
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        game.Seconds(1);
        // A card that shows a price is needed, for one that is owned or locked would have nothing
        // to compare.
        var card = popup.GetSelectItems().First(card => card.CurrencyArea.ActiveSelf);
        card.Button.OnSubmit();
        game.Seconds(1);
        var price = popup.GemButton.Price;
        // The discount begins while the window is open, and no time passes before the checks.
        // Button and card therefore have to follow the buff itself and can't wait to be shown
        // anew.
        game.Get<IBuffManager>().AddBuff("DecreaseGemRequirement", new(), 0.5f);
        Assert.True(popup.GemButton.Price < price);
        Assert.Equal($"{popup.GemButton.Price}", card.CurrencyText.Text);
    }

    /// <summary>A second one that gives gifts would only charge the first.</summary>
    [Theory]
    [InlineData(Windmill, true)]
    [InlineData(LetterBox, false)]
    public void Once_it_stands_only_what_gives_no_gifts_is_sold_again(int type, bool isSold)
    {
        using var game = DecorationGame.Start(type);
        var decorations = game.Get<IDecorationManager>();
        var own = decorations.GetDecorationItemModelByType(type)!;
        decorations.ReplaceDecorationItemInSlot(game.Reveal(Plinth), own.DecorationItemDefinitionId);
        // Asks for what is on sale for an empty place, so the decoration isn't left out merely for
        // standing on the very stand in question. The windmill has to be among the cards again,
        // and the letter box must not.
        var sold = game.Get<DecorationFilters>().Find(DecorationFilterType.Sale, placed: null);
        Assert.Equal(isSold, sold.Exists(card => card.DecorationItemInfo.Type == type));
    }

    /// <summary>
    /// With one copy none is left in the store, with two there is still one. In both cases the
    /// windmill is left out for the place where it stands and offered for an empty one.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void What_stands_on_a_place_is_not_offered_for_it_again(int copies)
    {
        using var game = DecorationGame.Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, Windmill, copies);
        var own = game.Get<IDecorationManager>().GetDecorationItemModelByType(Windmill)!;
        game.Get<IDecorationManager>().ReplaceDecorationItemInSlot(game.Reveal(Plinth), own.DecorationItemDefinitionId);
        Assert.Equal((false, true), (IsOffered(own), IsOffered(placed: null)));

        // Takes the model that stands on the place, or null for an empty place, which is how the
        // filters learn what to leave out.
        bool IsOffered(DecorationItemModel? placed) => game.Get<DecorationFilters>().Find(DecorationFilterType.All, placed)
            .Exists(card => card.DecorationItemInfo.Type == Windmill);
    }

    /// <summary>What stands there already may stay, and be changed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_arrows_pass_over_an_empty_stand_that_waits_for_an_island(bool isTaken)
    {
        using var game = DecorationGame.Start(PearTub);
        var (decorations, passed) = (game.Get<IDecorationManager>(), new List<MapItem>());
        // Each call gives back the first stand it names, so calling twice with the order turned
        // round yields both map items.
        var (plinth, lampStand) = (game.Reveal(Plinth, LampStand), game.Reveal(LampStand, Plinth));
        var stand = decorations.GetDecorationSlotItemBehaviour(plinth)!;
        stand.ExpeditionRequirements = new Dictionary<string, string> { ["1"] = "GlimmerLake" };
        if (isTaken)
            decorations.ReplaceDecorationItemInSlot(plinth, decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId);
        game.Get<SignalBus>().Subscribe<DecorationPopupSlotChangedSignal>(signal => passed.Add(signal.NewDecorationSlot));
        game.Get<PopupManager>().Show(new DecorationPopupData(lampStand));
        game.Seconds(1);
        // The round starts and ends at the lamp stand, which no requirement holds back. Ending it
        // at the plinth would never finish in the case where the arrows pass it over.
        do game.Tap("NextPlace");
        while (passed[^1] != lampStand);
        Assert.Equal(isTaken, passed.Contains(plinth));
    }

    /// <summary>The letter box has given all its gifts.</summary>
    [Theory]
    [InlineData(PearTub)]
    [InlineData(LetterBox)]
    public void A_click_on_what_just_stands_there_leads_to_others(int type)
    {
        using var game = DecorationGame.Start(type, Windmill);
        game.TapTitleAway();
        var decorations = game.Get<IDecorationManager>();
        var (stand, model) = (game.Reveal(Plinth), decorations.GetDecorationItemModelByType(type)!);
        // Set before the decoration is placed, so that a click on the letter box has no gift left
        // to give and leads to the window instead.
        model.RemainClaimLimit = 0;
        decorations.ReplaceDecorationItemInSlot(stand, model.DecorationItemDefinitionId);
        game.Seconds(1);
        // Fires the signal of a touch on the stand directly, without a finger or a place on the
        // screen.
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(stand));
        game.RunUntil(() => game.IsShown(nameof(DecorationPopup)), 3);
        game.Seconds(1);

        var popup = Scenes.First<DecorationPopup>()!;
        popup.FindCard(Windmill)!.Button.OnSubmit();
        game.Seconds(0.5f);
        Assert.Equal([Windmill], Standing(stand));
        popup.DecorationFilterArea.Chosen = (int)DecorationFilterType.Expedition; // no windmill is there
        game.Seconds(0.5f);
        // The filter has taken away the card that was tried out, so the look ends and what was
        // placed is visible again, although the window is still open.
        Assert.Equal([type], Standing(stand));
        popup.InfoButton.OnSubmit();
        game.Seconds(1);
        Assert.IsType<DecorationInfoPopup>(game.Get<PopupManager>().Uppermost);
        // Enter is for the info window on top and Escape for the one beneath it. Afterwards none
        // may be open, and the count of 0 shows that the look at the windmill never sent the
        // placed item back into the store.
        game.Press(Key.Enter);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal((false, 0), (game.Get<PopupManager>().IsAnyPopupOpen(), decorations.GetUnPlacedItemCount(type)));
        Assert.Equal([type], Standing(stand));
        Assert.Empty(game.Errors);
    }

    /// <summary>The purse was saved, and what became of it wasn't.</summary>
    [Fact]
    public void What_a_player_owns_comes_back_though_nobody_knows_where_it_is()
    {
        using var game = DecorationGame.Start(PearTub, LetterBox);
        // Two letter boxes are in the inventory, yet one is expected back, as with the tub of
        // which there is one.
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, LetterBox, 2);
        var gifts = game.Get<IDecorationManager>().GetDecorationItemModelByType(LetterBox)!.RemainClaimLimit;
        // ResetData does its work step by step as it is enumerated, so it has to be run to the
        // end; calling it alone would reset nothing.
        for (var reset = game.Get<DecorationManager>().ResetData(); reset.MoveNext();) { }
        Assert.Null(game.Get<IDecorationManager>().GetDecorationItemModelByType(PearTub));
        // The first start rebuilds the models from the inventory. The second must find them as
        // they are, adding none and leaving the number of gifts as it was before the reset.
        for (var start = 0; start < 2; start++)
        {
            game.CloseFor(60);
            var decorations = game.Get<IDecorationManager>();
            Assert.Equal((1, 1, gifts), (decorations.GetUnPlacedItemCount(PearTub), decorations.GetUnPlacedItemCount(LetterBox),
                decorations.GetDecorationItemModelByType(LetterBox)!.RemainClaimLimit));
        }
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void There_is_room_for_all_that_is_said_of_a_decoration(string language)
    {
        using var game = DecorationGame.Start();
        // The language is changed before the window is shown, so its texts are made in that
        // language from the start.
        game.Get<LocalizationManager>().ChangeLanguage(language);
        var area = ((DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!).DecorationInfoArea;
        game.Seconds(1);
        foreach (var decoration in game.Get<IDecorationManager>().GetAllDecorationItemInfoList())
        {
            area.Show(new(decoration, null), canChoose: true);
            // The text is compared with the height of its own label, and is passed along as the
            // message so that a failure names the words that don't fit.
            Assert.All((Label[])[area.HeaderText, area.InfoText, area.UnlockText],
                text => Assert.True(text.DrawnSize.Y <= text.RectTransform.Rect.Height, text.Text));
        }
    }

    /// <summary>
    /// The windmill waits for level 15, so 14 shows the text and 15 doesn't. The tub still waits at
    /// 15, because it comes from an island and not from a level. Owning either silences the text.
    /// </summary>
    [Theory]
    [InlineData(Windmill, 14, false, "From level 15")]
    [InlineData(Windmill, 15, false, null)]
    [InlineData(Windmill, 14, true, null)] // it was a gift
    [InlineData(PearTub, 15, false, "A keepsake from ")]
    [InlineData(PearTub, 15, true, null)]
    public void Only_what_cannot_be_had_yet_says_what_it_waits_for(int type, int level, bool isOwned, string? text)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level));
        if (isOwned) game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, type, 1);
        var area = ((DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!).DecorationInfoArea;
        game.Seconds(1);
        area.Show(new(game.Get<IDecorationManager>().GetDecorationItemInfoByType(type)!, null), canChoose: true);
        Assert.Equal(text != null, area.UnlockObj.ActiveSelf);
        // Just the beginning is compared, since the line about a keepsake goes on after these
        // words. Without an expected text the label is hidden, and what it holds doesn't matter.
        if (text != null) Assert.StartsWith(text, area.UnlockText.Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// Goes by what lies under the stand in the scene and not by its booked state, so a decoration
    /// on trial counts and one hidden for its sake doesn't. Two visible at once give two entries,
    /// which fails a comparison with one. The query runs when it is read, so it shows the scene of
    /// that moment.
    /// </summary>
    private static IEnumerable<int> Standing(MapItem stand) => Scenes.All<DecorationItem>()
        .Where(item => item.IsVisible && item.Transform.IsWithin(stand.Transform)).Select(item => item.Type);
}
