using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Offers.Special;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>Several offers, one on each tab.</summary>
/// <param name="offers">In the order of their tabs.</param>
/// <param name="initialOffer">The one that is seen first; none for the first of them.</param>
public sealed class MultipleOfferPopupData(IReadOnlyList<Offer> offers, Offer? initialOffer = null) : PopupData(nameof(MultipleOfferPopup))
{
    public IReadOnlyList<Offer> Offers => offers;
    public Offer? InitialOffer => initialOffer;
}

/// <summary>
/// All offers that stand before the player. It has no frame of its own: the window of the chosen offer lies in it, and the popup service
/// knows nothing of that one.
/// </summary>
public sealed class MultipleOfferPopup : GamePopup<MultipleOfferPopupData>
{
    private const float ChosenTab = 1.3f;

    [Inject] private readonly PopupTemplateManager _popupTemplateManager = null!;
    [Inject] private readonly SpecialOfferManager _specialOfferManager = null!;

    /// <summary>One on each tab.</summary>
    private List<Offer> _offers = [];
    private readonly List<VelButton> _tabVisuals = [];
    private int _offerIndex;

    /// <summary>The window of the chosen offer.</summary>
    private BasePopup? _currentPopup;

    public RectTransform Root { get; set; } = null!; // all of these are set by the template
    public RectTransform TabRoot { get; set; } = null!;
    public VelButton RightButton { get; set; } = null!;
    public VelButton LeftButton { get; set; } = null!;
    public Template<VelButton> MultipleOfferPopupTabItem { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        _currentPopup.Alive()?.OnClose(); // it leaves together with this
    }

    /// <param name="indexOffset">How many tabs further; beyond the last one the first follows.</param>
    public void ShowNextItem(int indexOffset)
    {
        var count = _offers.Count;
        _offerIndex = (((_offerIndex + indexOffset) % count) + count) % count;
        ShowOfferItem(SpecialOfferManager.GetSpecialOfferPopupName(_offers[_offerIndex]));
    }

    public void ClearOfferItem()
    {
        if (_currentPopup.Alive() is not { } popup) return;
        popup.OnClose();
        popup.Object.Destroy();
        _currentPopup = null;
    }

    protected override void OnStart()
    {
        _offers = [.. Data.Offers.Where(offer => !HasEnded(offer))]; // the window may have waited for its turn
        if (_offers.Count == 0)
        {
            PopupManager.Hide(this);
            return;
        }

        RightButton.Clicked.Add(() => ShowNextItem(1));
        LeftButton.Clicked.Add(() => ShowNextItem(-1));
        AddTabs();
        ShowNextItem(Math.Max(0, _offers.FindIndex(offer => offer.RefId == Data.InitialOffer?.RefId)));
        Listen<SpecialOfferTimerEndSignal>(RemoveEnded);
        Listen<SpecialOfferWithdrawnSignal>(RemoveEnded);
        Listen<SpecialOfferBoughtSignal>(signal =>
        {
            // In the bank, which may lie above this. The window of the chosen offer hears of its own payment next, and closes this.
            if (signal.OfferRefId != _offers[_offerIndex].RefId) RemoveEnded();
        });
    }

    private bool HasEnded(Offer offer) => !_specialOfferManager.IsOfferActive(offer.RefId);

    private void RemoveEnded()
    {
        var chosen = _offers[_offerIndex];
        if (HasEnded(chosen))
        {
            CloseIfOpen();
            return;
        }

        for (var i = _offers.Count - 1; i >= 0; i--)
        {
            if (!HasEnded(_offers[i])) continue;
            _tabVisuals[i].Transform.Parent!.Object.Destroy(); // with its place in the row
            _tabVisuals.RemoveAt(i);
            _offers.RemoveAt(i);
        }

        _offerIndex = _offers.IndexOf(chosen);
        RefreshTabs();
    }

    private void AddTabs()
    {
        foreach (var offer in _offers)
        {
            var tab = MultipleOfferPopupTabItem.Create(TabRoot);
            OfferTemplates.ShowOnTab(tab, offer.Package.Attributes.Icon);
            tab.Clicked.Add(() =>
            {
                if (_offers[_offerIndex] != offer) ShowNextItem(_offers.IndexOf(offer) - _offerIndex);
            });
            _tabVisuals.Add(tab);
        }
    }

    private void ShowOfferItem(string offerPopupName)
    {
        ClearOfferItem();
        RefreshTabs();
        if (_popupTemplateManager.GetTemplate(offerPopupName)?.Create(Root) is not OfferPopup popup)
        {
            LogManager.sendLogErrorEvent("No window for an offer", LogPriority.HIGH, nameof(MultipleOfferPopup), nameof(ShowOfferItem),
                new Dictionary<string, object?> { ["PopupName"] = offerPopupName });
            PopupManager.Hide(this);
            return;
        }
        (popup.PopupManager, popup.SoundManager) = (PopupManager, SoundManager);
        ((BasePopup)popup).Data = new SpecialOfferPopupData(offerPopupName, _offers[_offerIndex]);
        popup.Frame().LieIn(this);
        _currentPopup = popup;
        popup.Animator?.Play(PopupManager.EnterState, from: 0);
    }

    private void RefreshTabs()
    {
        for (var i = 0; i < _tabVisuals.Count; i++) _tabVisuals[i].Transform.LocalScale = new(i == _offerIndex ? ChosenTab : 1);
        TabRoot.Object.SetActive(_tabVisuals.Count > 1);
        LeftButton.Object.SetActive(_offerIndex >= 1);
        RightButton.Object.SetActive(_offerIndex < _offers.Count - 1);
    }
}
