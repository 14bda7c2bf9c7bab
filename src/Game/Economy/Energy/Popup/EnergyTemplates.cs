/*
 * Registers how the upgrade window and its reward window are built, and fills the properties that
 * their OnStart methods use.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Economy.Energy.Popup;

/// <summary>How the windows look in which the player gets room for more energy.</summary>
public static class EnergyTemplates
{
    public static void Register()
    {
        // The key ends in the class name, which is also the name the popup data passes on.
        Templates.Add(PopupTemplateManager.Path + nameof(EnergyCapacityUpgradePopup), b =>
        {
            var popup = b.Upgrade<EnergyCapacityUpgradePopup>("building.Lighthouse", "max-energy");
            var heading = b.Text(popup.Body, TextStyle.Heading.Sized(30), "energycapacity.upgradepopup.title", 640, 44);
            popup.BookText = b.Label(popup.Body, TextStyle.Hint, "", 640, 72);
            popup.ViewText = b.Label(popup.Body, TextStyle.Body, "", 640, 84);
            // Each part goes behind those moved before it, so the list runs backwards: the view
            // ends up first, then the book, then the heading.
            foreach (var part in (Component[])[heading, popup.BookText, popup.ViewText]) part.Transform.MoveToBack(); // above the rest
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(EnergyCapacityUpgradeRewardPopup), b =>
        {
            var popup = b.News<EnergyCapacityUpgradeRewardPopup>("energycapacity.upgradereward.popup.title", "max-energy");
            (popup.InfoText, popup.GreatButton, popup.Confetti) = b.NewsParts(popup);
            return popup;
        });
    }
}
