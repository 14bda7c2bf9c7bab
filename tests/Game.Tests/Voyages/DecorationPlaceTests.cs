/*
 * Checks how decorations and their stands get on with their surroundings: strollers, a flower bed,
 * quest hints and the fog. The tests put decorations on stands through IDecorationManager and then
 * read the result from the service or scene object concerned, such as StrollingPlaces, GoalMarks
 * or a DecorationItem's renderer. Several first assert the state they start from, since the final
 * check would pass for the wrong reason without it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>What grows or idles around a place for decorations.</summary>
public sealed class DecorationPlaceTests
{
    private const string PlinthAshore = "DecorationSlot_Plinth_1_6"; // where everybody has time
    private const int HedgeHare = 2061;

    [Fact]
    public void Nobody_stops_inside_a_figure_cut_from_a_hedge()
    {
        using var game = DecorationGame.Start(HedgeHare);
        var plinth = game.Reveal(PlinthAshore);
        game.Get<ICharacterManager>().DespawnAllCharacters(); // they would take up the room
        var places = game.Get<StrollingPlaces>();
        var corner = plinth.Definition.Rect.Position;
        // Takes six cells around the plinth's corner and keeps those that are free now. A cell is
        // free when FindRoom gives back the very cell it was asked for.
        var touching = new Vector2I[] { new(1, 1), new(1, 0), new(0, 1), new(-1, 0), new(0, -1), new(-1, -1) }.Select(way => corner + way)
            .Where(cell => places.FindRoom(cell) == cell).ToList();
        // Assert.All passes on an empty list, so the test would prove nothing without a free cell
        // to begin with.
        Assert.NotEmpty(touching);
        var decorations = game.Get<IDecorationManager>();
        decorations.ReplaceDecorationItemInSlot(plinth, decorations.GetDecorationItemModelByType(HedgeHare)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);
        // FindRoom now has to lead somewhere else from each cell that was free before.
        Assert.All(touching, cell => Assert.NotEqual(cell, places.FindRoom(cell)));
    }

    [Fact]
    public void A_bed_full_of_clover_hides_no_plinth()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1000);
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        var plinth = items.GetMapItemAtCell(new(92, 92))!;
        // The cells are fixed numbers on the island's map. If the map changes, this fails first
        // and shows that the plinth has moved.
        Assert.True(plinth.Definition.ItemType.IsDecorationSlot());
        // The bed is bought at (90, 91) and is found at (91, 92) below, right beside the plinth at
        // (92, 92). It costs coins, hence the 1000 above.
        Assert.True(game.Get<FarmPlacement>().Buy(game.Get<IBuildingInfoManager>().GetFarmPostInfo("Flower"), new(90, 91)));
        // The higher value is drawn in front, so the plinth stays visible before the bed.
        Assert.True(plinth.Definition.BaseSortingValue > items.GetMapItemAtCell(new(91, 92))!.Definition.BaseSortingValue);
    }

    /// <summary>The quest of the third shard comes before the lake that opens the place of the keeper's book.</summary>
    [Fact]
    public void The_hint_for_a_stand_passes_over_a_nearer_one_that_still_waits_for_an_island()
    {
        const string Free = "DecorationSlot_Plinth_1_1";
        const string Book = "DecorationSlot_BookStand_1_1";
        // The order matters: the four lamp stands come first and get filled below, while the book
        // stand and the plinth at the end stay empty.
        string[] stands = [.. Enumerable.Range(1, 4).Select(number => $"DecorationSlot_LampStand_1_{number}"), Book, Free];
        int[] owned = [DecorationGame.PearTub, DecorationGame.Windmill, DecorationGame.LongTable, HedgeHare];
        using var game = DecorationGame.Start(owned);
        game.TapTitleAway();
        var decorations = game.Get<IDecorationManager>();
        foreach (var stand in stands) game.Reveal(stand, stands);
        // Zip stops at the shorter list, so four decorations fill the first four of six stands.
        // Only the book stand and the free plinth are left for the hint to choose from.
        foreach (var (type, stand) in owned.Zip(stands))
            decorations.ReplaceDecorationItemInSlot(game.Reveal(stand, stands),
                decorations.GetDecorationItemModelByType(type)!.DecorationItemDefinitionId);
        // The book stand is empty but locked. That is what the hint has to notice, as the stand is
        // the nearer of the two.
        Assert.True(decorations.GetDecorationSlotItemBehaviour(game.Reveal(Book, stands))!.Locked());

        string? shown = null;
        // Keeps the target of the guide that starts. It stays null if no guide does, and then the
        // comparison below fails.
        game.Get<SignalBus>().Subscribe<MapItemGuideStartedSignal>(signal => shown = signal.Guide.Target?.Id);
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(2031)!;
        // The task's model is made by hand from the quest's data, so the story needn't have come
        // as far as this quest.
        var task = new QuestTaskModel(quest, quest.Tasks[0]);
        game.Get<IStoryQuestManager>().ShowHint(task);
        Assert.Equal(Free, shown);
        // The search behind the marks has to agree with the hint. Single also fails if the locked
        // stand is listed beside the free one.
        Assert.Equal(Free, game.Get<GoalMarks>().Search(task.TaskInfo, "Base")!.DirectlyInteractableItems.Single().Id);
    }

    /// <summary>Else it would look as if it stood there already.</summary>
    [Fact]
    public void What_a_quest_wants_on_a_stand_stays_faint_when_the_stand_comes_out_of_the_fog()
    {
        const int Quest = 992, Shard = 2003;
        using var game = DecorationGame.Start(Shard);
        // The quest is opened before the stand is revealed, so that its wish is already there when
        // the fog goes.
        game.Reopen(Quest);
        var stand = game.Reveal(DecorationGame.LampStand);
        game.Seconds(3);
        // The player owns the shard but hasn't placed it. What is found here is only the picture
        // of what the quest wants.
        var wanted = Scenes.All<DecorationItem>().Single(item => item.Type == Shard);
        Assert.Equal((true, false), (wanted.Renderer.Tint.A < 1, wanted.Shadow.Enabled));
        // It is drawn above its stand, which would otherwise cover it.
        Assert.True(wanted.Renderer.Order > stand.Renderers[0].Order);

        var decorations = game.Get<IDecorationManager>();
        decorations.ReplaceDecorationItemInSlot(stand, decorations.GetDecorationItemModelByType(Shard)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);
        // Looked up again and not taken from before, so the check holds for whatever shows the
        // shard now. Single also makes sure that the faint picture isn't left beside it.
        var placed = Scenes.All<DecorationItem>().Single(item => item.Type == Shard);
        Assert.Equal((Color.White, true), (placed.Renderer.Tint, placed.Shadow.Enabled));
    }

    [Fact]
    public void What_has_stood_at_the_edge_of_the_fog_is_not_pale_elsewhere()
    {
        const string ClearStand = "DecorationSlot_LampStand_1_4";
        using var game = DecorationGame.Start(HedgeHare);
        Put(DecorationGame.LampStand);
        // The game starts again with the hare already on its stand, so it is shown from the
        // beginning at the edge of the fog.
        game.CloseFor(60);
        // The hare has to be pale here first, or its clear colour at the end would prove nothing.
        Assert.NotEqual(Color.White, FindHare().Renderer.Tint);
        var decorations = game.Get<IDecorationManager>();
        decorations.RemoveDecorationItemToSlot(
            DecorationGame.LampStand, decorations.GetDecorationItemModelByType(HedgeHare)!.DecorationItemDefinitionId);
        Put(ClearStand);
        Assert.Equal((Color.White, Color.White), (FindHare().Renderer.Tint, FindHare().Shadow.Tint));

        // Searches the scene at each call, because both the restart and the move can leave an
        // earlier object behind.
        DecorationItem FindHare() => Scenes.All<DecorationItem>().Single(item => item.Type == HedgeHare);

        // Takes the stand from the map's slots without revealing it, so the fog around it stays.
        // The manager is fetched at each call, as the game restarts between the two.
        void Put(string stand)
        {
            var decorations = game.Get<IDecorationManager>();
            decorations.ReplaceDecorationItemInSlot(
                decorations.GetAllDecorationItemSlotsOfCurrentMap().Single(slot => slot.Definition.Id == stand),
                decorations.GetDecorationItemModelByType(HedgeHare)!.DecorationItemDefinitionId);
        }
    }
}
