/*
 * Registers the builders of three windows, each under the name of its class: the offer, the
 * upgrade with its price, and the news of a larger storage. The text keys are shared with the
 * popups, which use them when they open or finish.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>How the windows look in which the storage grows.</summary>
public static class InventoryUpgradeTemplates
{
    internal const string LevelRemark = "tooltip.inventory.upgrade.level";
    internal const string NewsTitle = "inventory.upgradereward.popup.title";
    internal const string NewsText = "inventory.upgradereward.popup.info";

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(InventoryUpgradePopup),
            b => b.Upgrade<InventoryUpgradePopup>("inventory.upgradepopup.title", "storage"));
        Templates.Add(PopupTemplateManager.Path + nameof(InventoryUpgradedRewardPopup), b =>
        {
            // Both windows with news use this title, as InventoryUpgradePopup passes it on, too.
            var popup = b.News<InventoryUpgradedRewardPopup>(NewsTitle, "storage");
            (popup.InfoText, popup.GreatButton, popup.Confetti) = b.NewsParts(popup);
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(InventoryPreUpgradePopup), MakeOffer);
    }

    private static InventoryPreUpgradePopup MakeOffer(Builder b)
    {
        var popup = b.Popup<InventoryPreUpgradePopup>(UpgradeBuilders.Width, 0, "inventory.preupgradepopup.title");
        b.Icon(popup.Body, "storage", 150);
        b.Text(popup.Body, TextStyle.Body, "inventory.preupgradepopup.info");
        // One button fills both roles, so what InventoryPreUpgradePopup adds to UpgradeButton also
        // happens on AcceptButton.
        popup.AcceptButton = popup.UpgradeButton = b.Button(popup.Footer, ButtonColor.Green, "inventory.preupgradepopup.button", 340);
        return popup;
    }
}
