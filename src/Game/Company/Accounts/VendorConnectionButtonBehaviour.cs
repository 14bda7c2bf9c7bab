/*
 * Shows one row of the settings whose buttons follow the ApiState of its vendor. The template
 * builds the row with all its buttons, OnStart wires them, and Refresh shows those that fit the
 * state, at the start and at each SocialApiStateRefreshSignal. Clicks either start a connection
 * through SocialApiManager, log out, or explain in a tooltip why nothing can be done.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// The harbour book in the settings. The row also leads there from an open page, so that somebody else can open theirs; the tick closes it.
/// </summary>
public sealed class VendorConnectionButtonBehaviour : Component
{
    [Inject] private readonly SocialApiManager _socialApiManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public static Template<VendorConnectionButtonBehaviour> Template { get; } = new("HarbourBook", b =>
    {
        var ground = b.Slice(null, "list-row", ISettingsRow.Width, ISettingsRow.Height).Named("HarbourBook");
        var row = ground.Object.Add<VendorConnectionButtonBehaviour>();
        row.RowButton = ground.Object.Add<VelButton>();
        b.Icon(ground, "harbour-book", 58).CenteredAt(Align.MiddleLeft, 50, 3);
        b.Text(ground, TextStyle.Heading.Sized(30).Colored(Ink.OnWood).Aligned(Align.MiddleLeft), "harbourbook.row", 200, 42)
            .At(Align.MiddleLeft, 96, 3);
        // The buttons made by Deed all sit at the same spot on the right, so no two of them may be
        // active together. Refresh keeps to that, since each belongs to a different state.
        row.ConnectButton = Deed(ButtonColor.Wood, "harbourbook.open.short");
        row.ReconnectButton = Deed(ButtonColor.Wood, "harbourbook.again");
        row.DisabledButton = Deed(ButtonColor.Grey, "harbourbook.open.short");
        row.NotSupportedButton = b.PictureButton<VelButton>(ground, Pictures.Icon("question"), 62).CenteredAt(Align.MiddleRight, -108, 2);
        row.ConnectedButton = b.PictureButton<VelButton>(ground, Pictures.Icon("check"), 54).CenteredAt(Align.MiddleRight, -218, 2);
        row.OpenButton = Deed(ButtonColor.Wood, "harbourbook.open.short", 160);
        return row;

        VelButton Deed(ButtonColor color, string key, float width = 210) =>
            b.Button(ground, color, key, width, 70).At(Align.MiddleRight, -18, 2);
    });

    /// <summary>
    /// OnStart checks this type for an API and hides the row if there is none, so another type has
    /// to be set before then.
    /// </summary>
    public VendorType VendorType { get; set; } = VendorType.ggs;
    public VelButton RowButton { get; set; } = null!; // all of these are set by the template
    public VelButton DisabledButton { get; set; } = null!;
    public VelButton NotSupportedButton { get; set; } = null!;
    public VelButton ConnectButton { get; set; } = null!;
    public VelButton ConnectedButton { get; set; } = null!;
    public VelButton ReconnectButton { get; set; } = null!;

    /// <summary>Beside the tick: leads to the pages of others.</summary>
    public VelButton OpenButton { get; set; } = null!;

    protected override void OnStart()
    {
        // Without an API for this vendor the row hides itself and leaves before anything is wired,
        // so no signal can reach Refresh or Say.
        if (!_socialApiManager.IsApiInjected(VendorType))
        {
            Object.SetActive(false);
            return;
        }

        // The whole row acts like the button it shows. When connected it opens a connection again
        // instead of logging out, which only the tick does. In the other states it starts nothing,
        // and speaks only if TellIfOffline finds a reason.
        RowButton.Clicked.Add(() =>
        {
            if (_socialApiManager.GetApiState(VendorType) is ApiState.Connect or ApiState.Connected or ApiState.Reconnect) Connect();
            else TellIfOffline();
        });
        ConnectButton.Clicked.Add(Connect);
        ReconnectButton.Clicked.Add(Connect);
        OpenButton.Clicked.Add(Connect);
        ConnectedButton.Clicked.Add(Disconnect);
        NotSupportedButton.Clicked.Add(TellWhyNot);
        DisabledButton.Clicked.Add(TellIfOffline);
        Listen<SocialApiStateRefreshSignal>(Refresh);
        Listen<NewVendorConnectedSignal>(_ => Say("harbourbook.linked"));
        // The signal tells only of later changes, so the first state has to be drawn here.
        Refresh();
    }

    private void Connect() => _socialApiManager.StartVendorConnection(VendorType, isSwitch: false, onComplete: null, showLoading: true);

    private void Disconnect()
    {
        // Only the tick leads here, and it is wired after IsApiInjected has held, hence no check
        // for null.
        var api = _socialApiManager.GetSocialApi(VendorType)!;
        api.LogOut();
        // Set before Refresh, so that the state is read with the log-out and this flag both in
        // place.
        api.isReconnectNeeded = true;
        Refresh();
    }

    private void Refresh()
    {
        // The state is read once and compared for each button. Connected shows two, the tick and
        // OpenButton; the other states named here show one each, and a state without a button
        // would leave the row with none.
        var state = _socialApiManager.GetApiState(VendorType);
        ConnectButton.Object.SetActive(state == ApiState.Connect);
        ConnectedButton.Object.SetActive(state == ApiState.Connected);
        OpenButton.Object.SetActive(state == ApiState.Connected);
        ReconnectButton.Object.SetActive(state == ApiState.Reconnect);
        NotSupportedButton.Object.SetActive(state == ApiState.NotSupported);
        DisabledButton.Object.SetActive(state == ApiState.Disabled);
    }

    /// <summary>The game has begun without the backend, and hasn't found it since.</summary>
    private void TellIfOffline()
    {
        // The pattern also fails for null, so a missing API, an unsupported one and a ready one
        // all stay silent.
        if (_socialApiManager.GetSocialApi(VendorType) is { IsSupported: true, IsReady: false }) Say("ui.popup.noconnection.text");
    }

    private void TellWhyNot()
    {
        // Only these two vendors have a text; for another type the click does nothing.
        if (VendorType == VendorType.fb) Say("settings.tooltip.facebook.notsupported");
        else if (VendorType == VendorType.ggs) Say("settings.tooltip.google.notsupported");
    }

    private void Say(string key) => _tooltip.SayBeside(this, _localizationManager.GetLocalizedString(key));
}

public sealed class HarbourBookInSettings : ISettingsRow
{
    public Component AddTo(RectTransform list) => VendorConnectionButtonBehaviour.Template.Create(list);
}
