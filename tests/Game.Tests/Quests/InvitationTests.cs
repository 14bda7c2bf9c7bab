/*
 * Plays the running game in a test harness and checks which invitation the row shows once the
 * story is told, and what makes it change. Most tests start at level 29, tap the title away, let
 * some seconds pass, and compare Row.Shown before and after an event: a wish completed, progress
 * on a task, a journey, a change of language. Three tests leave the row aside and put a handmade
 * invitation to InvitationChances.IsOpen. Game time only moves when a test asks for it, so each
 * change is followed by a wait before the row is read.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class InvitationTests
{
    /// <summary>
    /// One game goes through all stages in turn, and each stage builds on the state that the one
    /// before has left.
    /// </summary>
    [Fact]
    public void After_the_story_somebody_always_has_something_in_mind()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 29)); // all of it is told there
        game.TapTitleAway();
        game.Seconds(2);
        var first = Row.Shown!;
        // A WishId other than 0 is the QuestId of an island's side quest. The invitations further
        // down are recognised by their Task instead.
        Assert.NotEqual(0, first.WishId);
        game.Tap("InvitationCard");
        game.RunUntil(() => game.IsShown("ExpeditionPopup"), maxSeconds: 5);
        // The popup is left without sailing, so the wish stays open and the same invitation must
        // still be there 300 seconds later.
        game.Press(Key.Escape);
        game.Seconds(300);
        Assert.Equal(first, Row.Shown); // they may still be at it

        // Nobody is asked to sail where nothing is left to do
        foreach (var wish in WishesOf(game, "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary")) wish.IsCompleted = true;
        // With the wishes of those four islands completed, the next invitation has to carry a
        // task, and one that is no journey.
        game.Seconds(1);
        var asked = Row.Shown!;
        Assert.NotNull(asked.Task);
        Assert.NotEqual(nameof(TaskType.GoToExpedition), asked.Task.Type);
        // The test doesn't know which task comes up, so it reports progress with the invitation's
        // own type and parameters. The type is text in the table and must be parsed back to the
        // enum.
        game.Get<TaskNotifyService>().NotifyProgress(
            Enum.Parse<TaskType>(asked.Task.Type), asked.Task.TaskParameters, 1, QuestNotifyStrategy.Adding);
        game.Seconds(1);
        // An empty row passes here, since null differs from the old key. Only after the absence
        // below must there be an invitation again, and a different one.
        Assert.NotEqual(asked.TranslationKey, Row.Shown?.TranslationKey);
        game.CloseFor(3600);
        game.Seconds(3);
        Assert.NotNull(Row.Shown);
        Assert.NotEqual(asked.TranslationKey, Row.Shown.TranslationKey);

        // Quests come first
        game.Reopen(2255);
        game.RunUntil(() => Row.Shown == null, maxSeconds: 20);
    }

    /// <summary>
    /// Finishes the last quest and expects an empty row 20 seconds after the list has cleared, then
    /// an invitation within the next 600. The end of the test measures how its card slides in.
    /// </summary>
    [Fact]
    public void Whoever_has_just_read_the_last_page_is_asked_for_nothing_that_evening()
    {
        const int LastPage = 2047;
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 29);
            // The setting is text. At 600 seconds the quiet time easily outlasts the 20 seconds
            // after which the row must still be empty.
            options.Settings[PeaceAfterStory.SecondsKey] = "600";
        });
        game.Reopen(LastPage);
        game.TapTitleAway();
        var (story, list) = (game.Get<StoryQuestManager>(), game.Get<StoryQuestsArea>());
        // The quest is finished only when the list holds it. Otherwise the wait for an empty list
        // could end before anything had been in it.
        game.RunUntil(() => list.GetQuestAreaItem(LastPage) != null, maxSeconds: 20);
        story.FinishQuest(story.GetStoryQuestModel(LastPage)!);
        new Beachcomber(game).ListenToStory();
        // Rows may be gone while the completion animation still plays, so both have to be over
        // before the 20 seconds begin.
        game.RunUntil(() => list.Rows.IsEmpty && !list.IsCompleteAnimationPlaying(), maxSeconds: 60);
        game.Seconds(20);
        Assert.Null(Row.Shown);
        game.RunUntil(() => Row.Shown != null, maxSeconds: 600);
        // Measured as soon as the row shows something, before more time passes. If the row starts
        // at 20, the card must lie at 19 or less now, and at 20 or more a second later.
        var (card, start) = (Row.Object.GetBelow<VelButton>()!.Rect(), UIUtils.GetWorldRect(Row.Rect()).X);
        Assert.InRange(UIUtils.GetWorldRect(card).X, float.MinValue, start - 1); // it slides in from the very first picture
        game.Seconds(1);
        Assert.InRange(UIUtils.GetWorldRect(card).X, start, float.MaxValue);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_speaks_before_their_face_is_there()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Picture) = ("Base", 29, (1440, 810)));
        game.TapTitleAway();
        game.RunUntil(() => Row.Shown != null);
        var first = Row.Shown!;
        game.Seconds(60); // large pictures that nobody looks at are let go meanwhile
        // Find gives null for a wish of another island and the test would break off here, so it
        // counts on the first invitation coming from this one.
        WishesOf(game, "GardensOfGold").Find(wish => wish.QuestInfo.QuestId == first.WishId)!.IsCompleted = true;
        // The pattern skips moments with an empty row and stops as soon as a different invitation
        // is shown.
        game.RunUntil(() => Row.Shown is { } next && next != first);
        var pictures = new List<Image>();
        Row.Object.GetAll(pictures, below: true);
        // No time passes between the new invitation and this check, so a picture that is still
        // loading fails it, and its name is the message.
        Assert.All(pictures, picture => Assert.True(picture.Sprite!.IsReady, picture.Sprite.Name));
    }

    [Fact]
    public void Whoever_has_sailed_to_an_island_hears_of_its_own_wishes_first()
    {
        const string Gardens = "GardensOfGold";
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 29));
        game.TapTitleAway();
        game.Seconds(2);
        Sail(game, Gardens);
        var wishes = WishesOf(game, Gardens);
        // The wishes must come up in the order of the island's list. Each one is completed as soon
        // as it is shown, which makes room for the next.
        foreach (var wish in wishes)
        {
            game.RunUntil(() => Row.Shown?.WishId == wish.QuestInfo.QuestId, maxSeconds: 20);
            wish.IsCompleted = true;
        }

        // An empty row isn't enough at the end: something must be shown, and it must not be one of
        // the wishes just completed.
        game.RunUntil(() => Row.Shown is { } next && !wishes.Exists(wish => wish.QuestInfo.QuestId == next.WishId), maxSeconds: 5);
    }

    [Fact]
    public void Whoever_was_asked_to_sail_somewhere_and_comes_home_is_asked_for_something_else()
    {
        // The table is cut down before the game starts, and the test counts on the first
        // invitation having a task that names an island to sail to.
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 29, content => content.ChangeTable("Invitations", KeepJourneys)));
        game.TapTitleAway();
        game.Seconds(2);
        var asked = Row.Shown!;
        Sail(game, asked.Task!.MapIndex());
        // Sail returns after the arrival, so the row is read at home with the journey behind the
        // player.
        Sail(game, "Base");
        game.Seconds(2);
        Assert.NotNull(Row.Shown);
        Assert.NotEqual(asked.TranslationKey, Row.Shown.TranslationKey);

        // Entries without a task go as well, because their type reads as null and that differs
        // from the name.
        static void KeepJourneys(JsonNode table) => table["Invitations"]!.AsArray()
            .RemoveAll(invitation => (string?)invitation!["Task"]?["Type"] != nameof(TaskType.GoToExpedition));
    }

    [Fact]
    public void Whoever_follows_a_wish_where_it_was_made_is_led_to_what_it_takes()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("GardensOfGold", 29));
        game.TapTitleAway();
        // Another invitation may be shown first, so the test waits for one that belongs to the
        // island the player is on.
        game.RunUntil(() => WishesOf(game, "GardensOfGold").Exists(wish => wish.QuestInfo.QuestId == Row.Shown?.WishId));
        game.Seconds(1);
        // Guides that may already run are ended first, so the one found active below has to come
        // from the tap.
        game.Get<IGuideManager>().ResetGuide();
        game.Tap("InvitationCard");
        game.Seconds(2);
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive());
        Assert.Empty(game.Errors);
    }

    /// <summary>Or workshops would open at what makes apples, and not at what was made there last.</summary>
    [Fact]
    public void Whoever_has_picked_the_apples_to_which_they_were_invited_looks_for_none_any_more()
    {
        const int Apple = 2010;
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 29, content => content.ChangeTable("Invitations", KeepOrchard)));
        game.TapTitleAway();
        game.Seconds(2);
        game.Tap("InvitationCard");
        game.Seconds(1);
        var guides = game.Get<IGuideManager>();
        // The tap has made the guides remember the apple as the item to look for, which is what
        // has to be forgotten below.
        Assert.Equal(Apple, guides.GetPreSelectResourceItem());
        // Nothing is picked in the garden. The progress is reported directly, with the same item
        // number that the invitation is about.
        game.Get<TaskNotifyService>().NotifyProgress(TaskType.CollectResourceItem,
            KeyValueParameters.Of((TaskParameterConstants.RESOURCE_ITEM_TYPE, Apple)), 1, QuestNotifyStrategy.Adding);
        game.Seconds(1);
        // The guide and the remembered item must both be gone, and -1 is what the guides give when
        // no item is remembered.
        Assert.Equal((false, -1), (guides.IsAnyGuideActive(), guides.GetPreSelectResourceItem()));
        Assert.Empty(game.Errors);

        static void KeepOrchard(JsonNode table) => table["Invitations"]!.AsArray()
            .RemoveAll(invitation => (string?)invitation!["TranslationKey"] != "invitation.orchard");
    }

    [Fact]
    public void On_the_way_to_an_island_nobody_speaks_of_a_wish_that_has_come_true()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 29));
        game.TapTitleAway();
        game.Seconds(2);
        var first = Row.Shown!;
        WishesOf(game, "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary")
            .Find(wish => wish.QuestInfo.QuestId == first.WishId)!.IsCompleted = true;
        // Sail would wait for the arrival, but this test needs the time in between.
        game.Get<IExpeditionManager>().StartChangeExpedition("GardensOfGold");
        // The active map index is null between two islands. At that moment the manager itself is
        // asked, and its search must pass over the completed wish.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == null, maxSeconds: 10);
        Assert.NotEqual(first, game.Get<InvitationManager>().Find());
    }

    [Fact]
    public void An_invitation_that_stands_there_follows_the_players_language()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 29));
        game.TapTitleAway();
        game.Seconds(2);
        // The label is fetched once, before the change, so the very label that stands there has to
        // take on the new words.
        var (texts, words) = (game.Get<LocalizationManager>(), Row.Object.GetBelow<Label>()!);
        var before = words.Text;
        texts.ChangeLanguage("de");
        // The language isn't taken as changed right after the call, so the text is compared only
        // when the new one is active.
        game.RunUntil(() => texts.ActiveLanguage == "de");
        Assert.NotEqual(before, words.Text);
        Assert.Equal(texts.GetLocalizedString(Row.Shown!.TranslationKey), words.Text);
    }

    [Fact]
    public void Nobody_asks_for_a_decoration_while_the_only_empty_stand_lies_in_the_fog()
    {
        const int PearTub = 2011;
        const string Plinth = "DecorationSlot_Plinth_1_1";
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, PearTub, 1);
        // All other decoration slots on the map are filled, which leaves the plinth as the only
        // empty one. With a tub in the inventory, nothing but the fog is in the way.
        foreach (var item in game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values)
            if (item.ItemType.IsDecorationSlot() && item.Id != Plinth)
                game.Get<IDecorationManager>().GetSlotModel(item.Id!).Fill("Windmill", isFlipped: false);
        var chances = Contexts.Of(SceneNames.Main).New<InvitationChances>();
        var invitation = new Invitation { Task = new() { Type = nameof(TaskType.PlaceDecoration) } };
        Assert.False(chances.IsOpen(invitation));
        // Only the reveal lies between the two answers, so it alone turns the closed invitation
        // into an open one.
        game.Reveal(Plinth);
        Assert.True(chances.IsOpen(invitation));
    }

    [Fact]
    public void Nobody_is_asked_to_fish_while_the_fish_rest()
    {
        using var game = new TradeGame();
        var cabins = game.Get<IFurnaceManager>();
        var cabin = game.Building(cabins.GetFishingFurnaceMapItemDefinition()!.Id!);
        var chances = Contexts.Of(SceneNames.Main).New<InvitationChances>();
        // The task names no cabin. Whether it is open has to follow from the state of the fishing
        // cabin, which the progress below changes.
        var invitation = new Invitation { Task = new() { Type = nameof(TaskType.GainEnergy) } };
        Assert.True(chances.IsOpen(invitation));
        cabins.CheckInitial(cabin);
        cabins.AddProgress(cabin, 1000);
        Assert.False(chances.IsOpen(invitation));
    }

    [Fact]
    public void Odda_asks_nobody_to_her_table_once_the_orders_of_the_week_are_done()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var chances = Contexts.Of(SceneNames.Main).New<InvitationChances>();
        var invitation = new Invitation { Task = new() { Type = nameof(TaskType.CompleteMergeOrder) } };
        Assert.True(chances.IsOpen(invitation));
        var all = game.Get<MergeInfoManager>().MergeOrderInfoCollection.MergeOrderInfos.Count;
        // With 10 orders this saves 9 as completed and one still open, so the invitation stands.
        // Save(10) then leaves no order open, and it must close.
        Save(all - 1, all - 1);
        Assert.True(chances.IsOpen(invitation));
        Save(all);
        Assert.False(chances.IsOpen(invitation));

        void Save(int completed, params List<int> open) => game.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME,
            new WispMergeGameData { IsInitial = 1, CompletedOrderCount = completed, ActiveOrderList = open });
    }

    /// <summary>
    /// Starts the journey and returns when the island is the active map and the change is over.
    /// Either alone could be true too early, while the other is still pending.
    /// </summary>
    private static void Sail(TestGame game, string island)
    {
        game.Get<IExpeditionManager>().StartChangeExpedition(island);
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == island
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
    }

    /// <summary>
    /// Joins the wishes in the order in which the islands are named. The list is new but holds the
    /// game's own models, so completing one takes effect in the game.
    /// </summary>
    private static List<MapSideQuestModel> WishesOf(TestGame game, params string[] islands) =>
        [.. islands.SelectMany(island => game.Get<IMapSideQuestManager>().GetMapSideQuestsModel(island)!.MapSideQuestModels)];

    /// <summary>
    /// Searched for again on each use, so a test that closes the game or sails away doesn't hold on
    /// to a row from before.
    /// </summary>
    private static InvitationRow Row => Scenes.First<InvitationRow>()!;
}
