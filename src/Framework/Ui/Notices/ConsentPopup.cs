using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Asks for agreement to the terms. There is no other way on: whoever tries one is shown the button.</summary>
public sealed class ConsentPopup : GamePopup<ConsentPopupData>, IPointerClick
{
    private BasePopup? _page;

    public LocalizedLabelUI Title = null!; // both are set by the template
    public LocalizedLabelUI Info = null!;

    /// <summary>It is the first thing that anybody sees: the morning behind it stays bright.</summary>
    public override float BlockerTransparency => 0.3f;

    public override void OnEscapePressed() { }

    public override void OnOutsideClick() => AcceptButton!.Beckon();

    public void OnPointerClick(PointerEvent e)
    {
        switch (Info.TargetLabel?.LinkAt(e.Position))
        {
            case null:
                break;
            case "terms":
                Open(HousePage.Terms, LogConstants.PRIVACY_REDIRECT_TERMSOFSERVICE_LVL1);
                break;
            case "privacy":
                Open(HousePage.Privacy, LogConstants.PRIVACY_REDIRECT_POLICY_LVL1);
                break;
            case var other:
                App.Log(LogKind.Info, $"No page for the link \"{other}\"");
                break;
        }
    }

    protected override void OnStart()
    {
        var texts = Data.IsUpdated ? "ui.popup.consent.updated." : "ui.popup.consent.";
        Title.SetLocalizationTextKey(texts + "title");
        Info.SetLocalizationTextKey(texts + "info");
        AcceptButton!.Clicked.Add(Accept);
    }

    /// <summary>Nobody hands keys on before the game has loaded.</summary>
    protected override void OnUpdate()
    {
        if (!Input.KeyDown(Key.Escape) || IsClosing) return;
        if (PopupManager.Uppermost == this) AcceptButton!.Beckon();
        else if (_page is { IsClosing: false }) _page.OnEscapePressed();
    }

    private void Accept()
    {
        if (IsClosing) return;
        Data.ConsentCallback();
        LogManager.LogAction(LogConstants.PRIVACY_ACCEPTANCE);
        LogManager.LogAction(LogConstants.PRIVACY_ACCEPTANCE_LVL1);
        PopupManager.Hide(this);
    }

    private void Open(HousePage page, int actionId)
    {
        LogManager.LogAction(actionId);
        _page = page.Open(PopupManager);
    }
}

/// <param name="isUpdated">The player has accepted earlier terms.</param>
/// <param name="consentCallback">Called when they accept.</param>
public sealed class ConsentPopupData(bool isUpdated, Action consentCallback) : PopupData(nameof(ConsentPopup))
{
    public bool IsUpdated => isUpdated;
    public Action ConsentCallback => consentCallback;
}
