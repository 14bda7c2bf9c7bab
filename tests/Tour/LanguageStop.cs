/*
 * Photographs the windows of one game that is switched to German while it runs. The inventory is
 * filled first; then come the settings, the choice of language, the storage, its enlargement and a
 * purchase with gems, and at last the question whether to quit. All steps share that game, so each
 * begins with what the one before left open or closed.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The choice of the language, and the windows in German, whose words are long.</summary>
public sealed class LanguageStop : ITourStop
{
    public int Order => 340;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = ((1280, 720), "Base"));
        // Puts three each of up to 24 kinds of resource into the inventory, so that the storage
        // window has something to list.
        foreach (var info in game.Get<ResourceItemManager>().GetAllResourceItemInfos().Take(24))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 3);
        game.TapTitleAway();
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.TapIn("SettingsArea", "round");
        game.Seconds(1);
        album.Add(game, "settings-de");
        game.Get<PopupManager>().Show(new PopupData("LanguageSelectPopup"));
        game.Seconds(1);
        album.Add(game, "language-de");

        album.Show(game, "storage-de", new InventoryPopupData(ResourceItemCategory.Farm));
        album.Show(game, "more-room-de",
            new InventoryUpgradePopupData { RequiredItems = game.Get<InventoryUpgradeController>().GetUpgradeRequirements() });
        album.Show(game, "gems-de",
            new GemSpendConfirmationPopupData
            {
                Price = 12,
                Reason = GemSpendReasonType.BuyWithGem,
                Goods = [new(ExchangeType.Score, ScoreType.Energy, 80), new(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 1)]
            });
        // Escape must find no popup open. Otherwise it would go to that window, and the question
        // about leaving would not come up.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        album.Add(game, "quit-de");
    }
}
