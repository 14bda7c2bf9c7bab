/*
 * Checks what turning a decoration round does to its picture, its shadow, its touch area, the
 * decoration card and the saved data. The tests place items in the slot named Plinth and then turn
 * them, either with Flip on the slot's behaviour or with the card's FlipButton. One test needs no
 * game and builds a DecorationModel from bare data. Game time has to pass after a placement or a
 * tap before the scene is examined, which is why short waits stand between the steps.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using static BrindleCove.Game.Tests.Voyages.DecorationGame;

namespace BrindleCove.Game.Tests.Voyages;

public class TurnedDecorationTests
{
    [Fact]
    public void What_was_turned_round_stays_so()
    {
        using var game = DecorationGame.Start(PearTub);
        var id = game.Get<IDecorationManager>().GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId;
        var plinth = game.Reveal(Plinth);
        game.Get<IDecorationManager>().ReplaceDecorationItemInSlot(plinth, id);
        game.Seconds(0.5f);
        // The placement is saved before the turn, so the turn is the only change that the test
        // makes between the two saves.
        Save();
        game.Get<IDecorationManager>().GetDecorationSlotItemBehaviour(plinth)!.Flip();
        Save();
        game.Kill();
        // The model is fetched again by its id, so the answer doesn't come from an object held
        // since before the kill.
        Assert.True(game.Get<IDecorationManager>().GetDecorationItemModel(id)!.Flipped);

        void Save()
        {
            game.Get<DataManager>().SyncData(false);
            game.Seconds(1);
        }
    }

    /// <summary>The sun stays where it is.</summary>
    [Theory]
    [InlineData(PearTub, false)]
    [InlineData(LongTable, true)]
    public void Only_what_is_low_turns_its_shadow_too(int type, bool isShadowTurned)
    {
        using var game = DecorationGame.Start(type);
        var (item, stand) = PutOnPlinth(game, type);
        // Two flips lead there and back. The long table gives (true, true) and then (false,
        // false), the pear tub (true, false) and then (false, false).
        foreach (var isTurned in (bool[])[true, false])
        {
            stand.Flip();
            Assert.Equal((isTurned, isTurned && isShadowTurned), (item.Renderer.FlipX, item.Shadow.FlipX));
        }
    }

    [Fact]
    public void What_was_turned_round_is_touched_where_it_hangs_now()
    {
        const int Pennant = 2301;
        // A point on the cloth in the item's own space, turned from pixels into world units. Only
        // its X changes sign with the side; the height stays.
        var cloth = new Vector3(60, 160, 0) / Sprite.WorldPixelsPerUnit;
        using var game = DecorationGame.Start(Pennant);
        var (item, stand) = PutOnPlinth(game, Pennant);
        var view = game.Get<ICameraController>();
        view.SetPositionAndZoom(stand.MapItem.Definition.Rect.Position, 0.4f);
        game.Seconds(1);
        // The sides alternate because each round ends with a flip. The third round shows that a
        // second turn brings the touch area and the anchor back.
        foreach (var side in (int[])[1, -1, 1])
        {
            Assert.Equal((true, false, side), (IsTouchedOn(side), IsTouchedOn(-side),
                Math.Sign(item.Transform.ToLocal(item.GetUIAnchorPosition()).X)));
            stand.Flip();
        }

        // The point goes from item space to world to screen, and counts as touched only if the
        // camera finds this very stand there. Another item at that place means no.
        bool IsTouchedOn(int side) => view.GetCamera() is var camera && camera.ItemAt(
            camera.WorldToScreen(item.Transform.ToWorld(cloth with { X = side * cloth.X }))) == stand.MapItem;
    }

    [Fact]
    public void A_card_shows_nothing_turned_because_it_was_tried_out_so()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)));
        game.Seconds(1);
        // The windmill is chosen and turned, left for the tub and chosen again. The turn was only
        // tried out, so it must be gone by then.
        foreach (var button in (string[])[$"Decoration_{Windmill}", "FlipButton", $"Decoration_{PearTub}", $"Decoration_{Windmill}"])
        {
            game.Tap(button);
            game.Seconds(1);
        }

        var standing = Scenes.All<DecorationItem>().Single(item => item.IsVisible);
        // The picture on the card is compared with the figure on the map, so both must face the
        // same way, whatever that heading is.
        Assert.Equal((false, standing.Figure!.Rig.Heading), (standing.Flipped, Scenes.All<RigImage>().Single().Heading));
    }

    [Fact]
    public void Of_two_alike_only_the_one_that_was_turned_round_stays_so()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, Windmill, 2);
        var decorations = game.Get<IDecorationManager>();
        var id = decorations.GetDecorationItemModelByType(Windmill)!.DecorationItemDefinitionId;
        // Both stands get the same item id, so a turn kept by item alone would show on both.
        foreach (var stand in (string[])[Plinth, LampStand]) decorations.ReplaceDecorationItemInSlot(game.Reveal(stand), id);
        game.Seconds(0.5f);
        decorations.GetDecorationSlotItemBehaviour(game.Reveal(Plinth))!.Flip();
        game.CloseFor(60);
        foreach (var stand in (string[])[Plinth, LampStand]) game.Reveal(stand);
        game.Seconds(1);
        // The pairs are sorted by slot id, so the result doesn't depend on the order in which the
        // scene lists its items.
        Assert.Equal([(LampStand, false), (Plinth, true)], Scenes.All<DecorationItem>()
            .Where(item => item.Type == Windmill && item.IsVisible)
            .Select(item => (item.DecorationSlotMapItem.Definition.Id!, item.Flipped)).Order());
    }

    [Fact]
    public void Older_saves_have_turned_all_that_are_alike()
    {
        var model = new DecorationModel(new()
        {
            DecorationItems = [new() { DecorationItemDefinitionId = "bench", Flipped = 1 }],
            DecorationItemSlots =
            [
                new() { MapItemDefinitionId = "older", DecorationItemDefinitionId = "bench" },
                new() { MapItemDefinitionId = "newer", DecorationItemDefinitionId = "bench", Flipped = 0 },
            ],
        });
        // A slot without a value of its own takes the item's 1 and is turned; a slot that says 0
        // keeps it, although the item says 1.
        Assert.Equal((true, false), (model.FindSlot("older")!.Flipped, model.FindSlot("newer")!.Flipped));
    }

    [Fact]
    public void What_was_turned_round_before_it_is_bought_stands_so_afterwards()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 1000);
        game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)));
        game.Seconds(1);
        game.Tap($"Decoration_{Windmill}");
        game.Seconds(1);
        // The turn comes before the purchase, while the windmill is only being tried out. It must
        // survive both BuyButton and SpendButton.
        game.Tap("FlipButton");
        game.Tap("BuyButton");
        game.Seconds(1);
        game.Tap("SpendButton");
        game.Seconds(1);
        Assert.True(game.Get<IDecorationManager>().GetDecorationItemModelByType(Windmill) is { PlacedCount: 1, Flipped: true });
    }

    /// <summary>
    /// Needs a type for which the game has an item model. Single throws unless exactly one visible
    /// item has that type, so it mustn't stand anywhere else as well.
    /// </summary>
    private static (DecorationItem Item, DecorationSlotItemBehaviour Stand) PutOnPlinth(TestGame game, int type)
    {
        var (plinth, decorations) = (game.Reveal(Plinth), game.Get<IDecorationManager>());
        decorations.ReplaceDecorationItemInSlot(plinth, decorations.GetDecorationItemModelByType(type)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);
        return (Scenes.All<DecorationItem>().Single(item => item.Type == type && item.IsVisible),
            decorations.GetDecorationSlotItemBehaviour(plinth)!);
    }
}
