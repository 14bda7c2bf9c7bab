/*
 * Shows for one special offer whether it is active, when it last came and which requirements are
 * met, and can activate or withdraw it. Prepare fills the dropdown and selects the first offer.
 * Choosing another and both buttons end in OnSpecialOfferSelected, which looks the offer up again
 * and rewrites its lines. _selectedOffer and _infoKeys carry the state between these calls.
 */
using System.Globalization;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Offers.Special;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>Why an offer comes or stays away, and a way to have it now.</summary>
public sealed class CheatSpecialOffer : BaseCheat
{
    [Inject] private readonly SpecialOfferManager _specialOfferManager = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Keys of the lines now shown. They must be remembered because requirement lines are named
    /// after the offer's own requirements, and the next offer may have others.
    /// </summary>
    private readonly List<string> _infoKeys = [];
    private Offer? _selectedOffer;

    public override string Icon => "gift-gems";

    public override void Prepare()
    {
        var offers = _specialOfferManager.AllSpecialOffersPackages();
        // Without a ready manager and at least one offer there is nothing to select, so neither
        // dropdown nor buttons are added.
        if (!_specialOfferManager.IsReady() || offers.Count == 0)
        {
            this.AddLine(_specialOfferManager.IsReady() ? "No Special Offer exist!" : "Special Offer Manager is not Ready!");
            return;
        }

        this.SetDropdownArgument("SpecialOffers", [.. offers.Select(offer => offer.RefId)], 0, OnSpecialOfferSelected);
        this.SetButtonArgument("Activate Offer", () =>
        {
            // An offer that is already active isn't activated again, but its lines are still
            // refreshed.
            if (!IsActive) _specialOfferManager.IgnoreRequirementsAndActivateOffer(_selectedOffer!.RefId, show: true);
            OnSpecialOfferSelected(_selectedOffer!.RefId);
        });
        this.SetButtonArgument("Deactive Offer", () =>
        {
            if (IsActive) TakeAway(_selectedOffer!.RefId);
            OnSpecialOfferSelected(_selectedOffer!.RefId);
        });
        OnSpecialOfferSelected(offers[0].RefId);
    }

    public override void ApplyCheat() { }

    private bool IsActive => _specialOfferManager.IsOfferActive(_selectedOffer!.RefId); // one is always selected where this can be asked

    private void TakeAway(string refId)
    {
        _specialOfferManager.DeactivateOffer(refId, reject: true);
        // Fired after the offer is deactivated, so listeners find it already gone.
        _signalBus.Fire<SpecialOfferWithdrawnSignal>();
    }

    private void OnSpecialOfferSelected(string refId)
    {
        // First throws if no offer has this id, so refId must come from the present list.
        _selectedOffer = _specialOfferManager.AllSpecialOffersPackages().First(offer => offer.RefId == refId);
        RefreshPackageRequirementsInfo(_selectedOffer);
        this.ResetView();
    }

    private void RefreshPackageRequirementsInfo(Offer offer)
    {
        // Old lines go before new ones are added; otherwise requirements of the former offer would
        // stay among those of this one.
        foreach (var key in _infoKeys) this.DeleteInfo(key);
        _infoKeys.Clear();
        // Null for an offer without a history. The lines below then show 0 as its last time and
        // its show count.
        var history = _specialOfferManager.GetSpecialOffersModel().SpecialOfferHistory.GetValueOrDefault(offer.RefId);
        var (last, cycle) = (history?.LastActivatedTime ?? 0, (long)offer.Package.Attributes.ActivateCycleTime);
        Add("Package Active", IsActive.ToString());
        Add("Last Activated Time", Date(last));
        // Last time plus the cycle in seconds. Without a history and with a cycle of 86400 it
        // reads 2 January 1970, which means that it never came.
        Add("Next Activated Time", Date(last + cycle));
        Add("Is One Time and Activated", (offer.Package.Attributes.IsOneTime && history != null).ToString());

        // Only about the rest after the last time. Who never had the offer needs none, and reads False; one of an event comes with that.
        Add("Is Activation Cycle Completed", (history != null && SpecialOfferChoice.HasRested(history, cycle)).ToString());
        Add("ShowCount/MaxShowCount",
            string.Create(CultureInfo.InvariantCulture, $"{history?.ShowCount ?? 0}/{offer.Package.MaxShowUpUser}"));
        // The line names the condition and its value says whether it is met now. A requirement
        // without a field is named by its type.
        foreach (var requirement in offer.Package.Requirements)
            Add($"{requirement.Field ?? requirement.Type} {requirement.Operation} {requirement.Value}",
                _requirementsHandlersManager.IsRequirementMet(offer.RefId, requirement).ToString());
    }

    private void Add(string key, string value)
    {
        _infoKeys.Add(key);
        this.SetInfo(key, value);
    }

    /// <summary>
    /// The date is in UTC, not in the player's local time.
    /// </summary>
    private static string Date(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).DateTime.ToString(CultureInfo.InvariantCulture);
}
