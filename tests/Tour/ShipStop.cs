/*
 * Follows one upgrade of the ship from missing goods to reward, then opens its window once more at
 * a later stage. Stage and goods are set by hand, so the pictures do not depend on what a new game
 * holds. Each step uses the window that the last one left open.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The ship with her sails of each stage, what she needs, and what she reaches then.</summary>
public sealed class ShipStop : ITourStop
{
    public int Order => 510;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.WantsGemOffers) = (Album.Size, "Base", true));
        game.TapTitleAway();
        var ship = game.ItemOf(MapItemType.SailBuilding);
        game.Get<ISailManager>().HardSetStage(ship.Definition, 0);
        // These amounts leave something missing, so the button for buying goods has a reason to be
        // there.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1110, 3);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1120, 2);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1100, 4);
        game.Get<PopupManager>().Show(new SailUpgradePopupData(ship));
        game.Seconds(2);
        album.Add(game, "ship");
        game.Tap("BuyGoodsButton");
        game.Seconds(1);
        album.Add(game, "ship-gems");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.TapIn("ShipNeed", "card");
        game.Seconds(0.8f);
        album.Add(game, "ship-name");
        game.Tap("UseButton");
        game.Seconds(2);
        album.Add(game, "ship-given");
        // Raised to 14 while the window is open, so the picture also shows that it follows the
        // inventory; the upgrade below needs it.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1100, 14);
        game.Seconds(1);
        album.Add(game, "ship-ready");
        game.Tap("UpgradeButton");
        game.Seconds(2.5f);
        album.Add(game, "ship-new");
        // The new sails and the reward come from the same tap, 2.5 and 5.5 seconds after it.
        game.Seconds(3);
        album.Add(game, "ship-reward");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        // The window was hidden first, so that it is built anew for stage 2.
        game.Get<ISailManager>().HardSetStage(ship.Definition, 2);
        game.Get<PopupManager>().Show(new SailUpgradePopupData(ship));
        game.Seconds(2);
        album.Add(game, "ship-first");
    }
}
