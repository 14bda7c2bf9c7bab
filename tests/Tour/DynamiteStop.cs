using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>From the shop to the bang.</summary>
public sealed class DynamiteStop : ITourStop
{
    public int Order => 530;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.WantsGemOffers) = (Album.Size, "TreasureIsland", true));
        game.TapTitleAway();
        game.Get<ICameraController>().SetPositionAndZoom(game.Get<ICharacterManager>().GetAllCharacters()[0].GetModel().CellPosition, 0.2f);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 0);
        game.Seconds(0.5f);
        game.Tap("DynamiteButton");
        game.Seconds(1);
        album.Add(game, "dynamite-shop");
        game.Press(Key.Escape);
        game.Seconds(1);

        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 3);
        game.Seconds(0.5f);
        album.Add(game, "dynamite-button");
        game.Tap("DynamiteButton");
        game.Seconds(1);
        album.Add(game, "dynamite-place");
        var middle = new Vector2(Album.Size.Width, Album.Size.Height) / 2;
        var water = middle + new Vector2(300, -170);
        game.Drag(middle, water);
        game.Seconds(0.5f);
        album.Add(game, "dynamite-blocked");
        game.Drag(water, middle + new Vector2(60, 30));
        game.Seconds(0.5f);
        album.Add(game, "dynamite-there");
        game.Tap("ConfirmButton");
        game.Seconds(1.5f);
        album.Add(game, "dynamite-fuse");
        game.Seconds(1.7f);
        album.Add(game, "dynamite-bang");
        game.Seconds(0.5f);
        album.Add(game, "dynamite-smoke");
        game.Seconds(4);
        album.Add(game, "dynamite-after");
    }
}
