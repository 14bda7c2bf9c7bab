/*
 * Starts a chosen chain offer with its own duration, interval and repeating stage, and can take
 * that back. Prepare fills the dropdown from the raw offer collection and sets default numbers;
 * ApplyCheat checks the level and hands everything to the chain offer manager. Removing deletes
 * two stored preferences and restarts the game, while the stage index has a button of its own.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>A row of offers that opens step by step: now for a moment, and again and again until it is removed.</summary>
public sealed class CheatChainOffer : BaseCheat
{
    private const string OfferId = "OfferId";
    private const string BeginRepeatingStage = "BeginRepeatingStage";
    private const string Duration = "Duration As Second";
    private const string Interval = "Interval As Second";
    private const string LastStageIndex = "Last Stage Index";
    private const string LastStageIndexButton = "Update Last Stage Index Button";
    private const string RemoveForceActive = "Remove Chain Offer Force Active";

    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly ChainOfferManager _chainOfferManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public override string Icon => "gift-chest";

    public override void Prepare()
    {
        this.SetCheatInfo(" - Activates the chain offer entered as an argument (OfferId)");
        this.SetIntArgument(Duration, 30);
        this.SetIntArgument(Interval, 45);
        // Ids are written in the invariant culture because ApplyCheat parses the chosen text back
        // in the same way.
        var offers = _chainOfferManager.GetRawChainOfferCollection().ChainOfferData.ConvertAll(offer =>
            offer.Id.ToString(CultureInfo.InvariantCulture));
        // The last offer of the collection is the one selected at first.
        this.SetDropdownArgument(OfferId, offers, offers.Count - 1);
        this.SetIntArgument(BeginRepeatingStage, -1);
        this.SetIntArgument(LastStageIndex, 0);
        // A negative number is raised to 0, so -3 sets stage 0.
        this.SetButtonArgument(LastStageIndexButton, () =>
            _chainOfferManager.UpdateLastStageIndex(Math.Max(0, this.GetNumber(LastStageIndex))));
        this.SetButtonArgument(RemoveForceActive, () =>
        {
            Preferences.Delete(ChainOfferManager.CheatCollectionPlayerPrefKey);
            Preferences.Delete(ChainOfferManager.CheatForceActivePlayerPrefKey);
            // Written out before the restart, so the next start finds both keys gone.
            Preferences.Flush();
            _quitHelper.RestartGame(nameof(CheatChainOffer));
        });
    }

    /// <exception cref="ArgumentException">It wouldn't come: the player's level is too low, or the numbers don't fit.</exception>
    public override void ApplyCheat()
    {
        // Without a readable id nothing happens, and the cheats stay open.
        if (!int.TryParse(this.GetDropdownArgument(OfferId), CultureInfo.InvariantCulture, out var id)) return;
        // An id that is no longer in the collection counts as level 0.
        var level = _chainOfferManager.GetRawChainOfferCollection().ChainOfferData.Find(offer => offer.Id == id)?.LevelRequirement ?? 0;
        // Asked before SetOffer, so a refused offer leaves nothing behind. The exception names the
        // level that is needed.
        if (!_keptDoors.IsOpen(LiveDoor.Gangway, level)) throw new ArgumentException($"The offer comes only from level {level} on");
        _chainOfferManager.SetOffer(id, this.GetNumber(Duration), this.GetNumber(Interval), this.GetNumber(BeginRepeatingStage));
        // Reached only when the offer has been set; after an exception the window stays open for
        // another try.
        _popupManager.CloseCheats();
    }
}
