/*
 * Checks a barricade made of several layers in two cases: when the story hides it at first, and
 * when one of its layers can't be made. Mark puts the needed note on the barricade's cell before
 * the game starts.
 */
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Map;

public sealed class HiddenBarricadeTests
{
    private const string Barricade = "MultipleItems_Barricade_4_1";
    private const int Quest = 1;

    [Fact]
    public void A_place_with_several_layers_can_turn_up_with_the_story()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) =
            ("BramsDen", content => Mark(content, MetaType.QuestVisibility, $"{Quest}")));
        game.TapTitleAway();
        var place = game.Reveal(Barricade);
        // Reveal returns the item although a quest still hides it, so being found and being there
        // are two things.
        Assert.False(place.IsThere);

        game.Get<StoryQuestManager>().FinishQuestCheat(Quest);
        place.Object.SetActive(true);
        game.Frames(2);
        // Looked up anew by its cell, because by now a layer of the place answers there, not the
        // place itself.
        var boards = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(place.Definition.Rect.Position);
        Assert.Equal(("Boards", true), (boards?.Definition.ItemSubType, boards?.IsThere));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_layer_that_cannot_be_made_does_not_close_the_island()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
        {
            Mark(content, MetaType.VisibleUnderCloud, "Tall"); // it stands there from the start
            // Points the template of the layer at a name that doesn't exist, so that making it
            // fails.
            content.AddRow("generated-map-items", new("Other-Boards", BundleRowKind.Template) { Use = "NobodyMakesThis" });
        }
        ));
        var journeys = game.Get<IExpeditionManager>();
        journeys.StartChangeExpedition("BramsDen");
        game.RunUntil(() => !journeys.IsChangingExpedition(), maxSeconds: 60);
        Assert.Equal("BramsDen", game.Get<MapLoadManager>().GetActiveMapIndex());
        // An error must have been logged, or the broken layer was never tried and the test proves
        // nothing.
        Assert.NotEmpty(game.Errors);
        Assert.DoesNotContain(game.Loop.Log, line => line.Kind == LogKind.Exception); // that would end the game
    }

    private static void Mark(TestContent content, MetaType meta, string data) => content.ChangeMap("BramsDen", map =>
    {
        // Both calls to Single throw unless there is one such barricade and its cell already has
        // one entry of notes.
        var cell = map.MapItemDefinitions.Single(item => item.Id == Barricade).Rect.Position;
        map.MetaDefinitionItems.Single(metas => metas.CellPosition == cell).MetaList.Add(new(meta) { Data = [data] });
    });
}
