/*
 * Puts a help row into the settings list, with an open button and a "!" badge for unread answers.
 * HelpInSettings creates the row from Template, which must have set the button and the badge by
 * the time OnStart uses them. From then on the badge follows the update count of ZendeskManager by
 * way of its signal.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Company.Help;

/// <summary>The way to help, in the settings.</summary>
public sealed class HelpSettingsRow : Component
{
    [Inject] private readonly ZendeskManager _zendeskManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public static Template<HelpSettingsRow> Template { get; } = new("Help", b =>
    {
        var ground = b.Slice(null, "list-row", ISettingsRow.Width, ISettingsRow.Height).Named("Help");
        var row = ground.Object.Add<HelpSettingsRow>();
        b.Icon(ground, "support", 58).CenteredAt(Align.MiddleLeft, 50, 3);
        b.Text(ground, TextStyle.Heading.Sized(30).Colored(Ink.OnWood).Aligned(Align.MiddleLeft), "support.settings", 236, 42)
            .At(Align.MiddleLeft, 96, 3);
        row.HelpAndSupportButton = b.Button(ground, ButtonColor.Wood, "verb.open", 210, 70).At(Align.MiddleRight, -18, 2);
        // The badge hands back its text, so the parent is taken: switching that off hides the disc
        // together with the "!".
        row.SupportNotifIndicator = b.Badge(row.HelpAndSupportButton, "!", 40).Transform.Parent!.Object;
        return row;
    });

    public VelButton HelpAndSupportButton { get; set; } = null!; // both are set by the template
    public SceneObject SupportNotifIndicator { get; set; } = null!;

    protected override void OnStart()
    {
        // IsOpen is asked at each click, so a change while the settings are on screen still leads
        // to the right popup.
        HelpAndSupportButton.Clicked.Add(() =>
            _popupManager.Show(_zendeskManager.IsOpen ? new PopupData(nameof(ZendeskSupportPopup)) : new NoConnectionPopupData(false)));
        // The signal tells only of later changes, so the count that is already there needs the
        // direct call below.
        Listen<ZendeskCommentUpdatedSignal>(Refresh);
        Refresh();
    }

    private void Refresh() => SupportNotifIndicator.SetActive(_zendeskManager.UpdateCount > 0);
}

public sealed class HelpInSettings : ISettingsRow
{
    public Component AddTo(RectTransform list) => HelpSettingsRow.Template.Create(list);
}
