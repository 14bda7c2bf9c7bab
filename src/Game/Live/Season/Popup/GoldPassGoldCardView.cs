/*
 * Shows whether the player owns the pass, and the first buff that comes with it. OnStart wires
 * both buttons to the offer, fills in the buff once and ends with RefreshUI. When the pass is
 * activated while the card is open, the signal runs RefreshUI again; the buff stays as it was.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>The pass itself, and what it makes easier. It leads to the offer until the player has it.</summary>
public sealed class GoldPassGoldCardView : Component
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly SeasonBuffs _buffs = null!;

    public VelButton UnlockButton { get; set; } = null!; // all of these are set by the template
    public VelButton BackgroundButton { get; set; } = null!;
    public Image GoldPassActiveArea { get; set; } = null!;
    public Image BuffIcon { get; set; } = null!;
    public Label BuffText { get; set; } = null!;

    /// <summary>
    /// Sets all three parts both ways from the present ownership, so it can be called again at any
    /// time.
    /// </summary>
    public void RefreshUI()
    {
        var isOwned = _goldPassManager.IsGoldPassActivated;
        UnlockButton.Object.SetActive(!isOwned);
        BackgroundButton.Interactable = !isOwned;
        GoldPassActiveArea.Object.SetActive(isOwned);
    }

    protected override void OnStart()
    {
        UnlockButton.Clicked.Add(OpenOfferPopup);
        BackgroundButton.Clicked.Add(OpenOfferPopup);
        Listen<GoldPassEventTicketActivatedSignal>(RefreshUI);
        // Null without a season as well as with an empty list; picture and text are then both
        // hidden and left unfilled.
        var buff = _goldPassManager.CurrentGoldPassEventData?.GoldPassActivatedBuffs.FirstOrDefault();
        BuffIcon.Object.SetActive(buff != null);
        BuffText.Object.SetActive(buff != null);
        if (buff != null)
        {
            _buffManager.SetThumbnailSprite(BuffIcon, buff);
            BuffText.Text = _buffs.Describe(buff);
        }
        RefreshUI();
    }

    private void OpenOfferPopup() => _goldPassManager.ShowOffer(LogConstants.GOLD_PASS_OFFERCLICK_FROM_TICKET);
}
