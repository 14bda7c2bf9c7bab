using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>Opens the window of an offer, also when it wouldn't come by itself.</summary>
public abstract class OfferPopupCheat : BaseCheat
{
    private const string Packages = "Packages";

    [Inject] private readonly PopupManager _popupManager = null!;

    public override string Icon => "gift-coins";

    public override void Prepare()
    {
        if (RefIds.ToList() is { Count: > 0 } ids) this.SetDropdownArgument(Packages, ids);
    }

    public override void ApplyCheat()
    {
        if (!argumentDictionary.ContainsKey(CheatArgumentHelper.PREFIX_DROPDOWN + Packages)
            || Find(this.GetDropdownArgument(Packages) ?? "") is not { } offer) return;
        var data = DataOf(offer);
        _popupManager.GetActivePopup(data.Name)?.CloseIfOpen(); // a card may still wait for its answer
        if (_popupManager.Show(data) is { StandsAside: true }) _popupManager.CloseCheats(); // it is only seen on the island
    }

    protected abstract IEnumerable<string> RefIds { get; }
    protected abstract Offer? Find(string refId);
    protected virtual OfferPopupData DataOf(Offer offer) => new(offer.Package.Attributes.PopupName ?? "", offer);
}
