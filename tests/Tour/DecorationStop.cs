using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>A plinth at home: choosing, placing, gifts, and one more of a kind.</summary>
public sealed class DecorationStop : ITourStop
{
    private const string Plinth = "DecorationSlot_Plinth_1_1";
    private const int LetterBox = 2023;

    public int Order => 530;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.DecorationItem, 2022, 2);
        inventory.SetValue(ExchangeType.DecorationItem, 2002, 1);
        inventory.SetValue(ExchangeType.DecorationItem, 2011, 1);
        inventory.SetValue(ExchangeType.DecorationItem, LetterBox, 1);
        inventory.SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        var plinth = game.Reveal(Plinth);
        game.Get<ICameraController>().SetPositionAndZoom(plinth.Definition.Rect.Position, 0.1f);
        game.Seconds(5);
        album.Add(game, "plinths");
        game.Tap(Plinth);
        game.Seconds(2);
        album.Add(game, "decorate");
        game.Tap("Decoration_2022");
        game.Seconds(2);
        album.Add(game, "decorate-windmill");
        game.Tap("Decoration_2011");
        game.Seconds(1);
        game.Tap("PlaceButton");
        game.Seconds(1.5f);
        album.Add(game, "decorate-placed");

        var decorations = game.Get<IDecorationManager>();
        game.Get<PopupManager>().Show(new DecorationPopupData(plinth));
        game.Seconds(1.5f);
        game.Tap($"Decoration_{LetterBox}");
        game.Seconds(1);
        album.Add(game, "decorate-letterbox");
        game.Tap("PlaceButton");
        game.Seconds(2);
        album.Add(game, "gift-ready");
        game.Tap(Plinth);
        game.Seconds(2.5f);
        album.Add(game, "gift-later");
        inventory.SetValue(ExchangeType.DecorationItem, LetterBox, 2);
        game.Seconds(1.5f);
        album.Add(game, "charge");
        game.Press(Key.Escape);
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        decorations.ReplaceDecorationItemInSlot(game.Reveal("DecorationSlot_LampStand_1_1"),
            decorations.GetDecorationItemModelByType(2002)!.DecorationItemDefinitionId);
        game.Get<ICameraController>().SetPositionAndZoom(new(20, 92), 0.1f);
        game.Seconds(3);
        album.Add(game, "lamp-stands");
    }
}
