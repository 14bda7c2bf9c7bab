/*
 * Chooses the icon of encounter potions by the encounter that is open, with the same rule as the
 * potion button, so both show the same picture.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>While the player is with somebody who prefers biscuits, potions are some.</summary>
public sealed class PotionLook : IExchangeLook
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public int Type => ExchangeType.PowerUp;
    public int? SubType => PowerUpType.EncounterPotion;

    public bool TrySetIcon(Image image, ExchangeData exchange)
    {
        // With no encounter open the image is left untouched, and false says so.
        if (_popupManager.GetActivePopup<EncounterPopup>() is not { } encounter) return false;
        image.Sprite = Pictures.Icon(EncounterPotions.PictureFor(encounter.Data.EncounterInfo));
        return true;
    }
}
