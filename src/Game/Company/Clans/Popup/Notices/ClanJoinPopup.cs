/*
 * Suggests joining a clan, with the reward for it and a row of faces that pop up one after
 * another. OnStart notes that the popup has been shown, fills it and starts the animation.
 * Accepting leads through Join and NameEditPopup to ShowPopup, which replaces this popup with the
 * one for entering a clan.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>Invites the player to have neighbours. It comes once.</summary>
public sealed class ClanJoinPopup : BrcBasePopup
{
    public const string CLAN_JOIN_POPUP_PREFS_KEY = "ClanJoinPopup";

    private const float SecondsBetweenFaces = 0.06f;
    private const float PopSeconds = 0.35f;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    public RectTransform Gift { get; set; } = null!; // all are set by the template
    public Label EarnText { get; set; } = null!;

    /// <summary>In the order in which they appear.</summary>
    public IReadOnlyList<RectTransform> Faces { get; set; } = [];

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // Noted on showing, not on accepting, so closing the popup at once counts as well.
        _playerPreferences.Set(CLAN_JOIN_POPUP_PREFS_KEY, 1);
        Preferences.Flush();
        Gift.Object.SetActive(_clanHelpManager.JoinReward > 0);
        EarnText.Text = _clanHelpManager.JoinReward.ToString(CultureInfo.InvariantCulture);
        AcceptButton!.Clicked.Add(Join);
        Listen<ClanJoinSignal>(CloseIfOpen); // somebody has let them in meanwhile
        for (var i = 0; i < Faces.Count; i++)
        {
            // The resting place is read before the face is moved 160 down, as it is the goal of
            // the animation. Each face starts 0.06 seconds after the one before: the fifth waits
            // 0.24 and arrives at 0.59.
            var (face, place) = (Faces[i], Faces[i].AnchoredPosition);
            face.AnchoredPosition = place with { Y = place.Y - 160 };
            face.AnchorTo(place, PopSeconds).Eased(Ease.OutBack).After(SecondsBetweenFaces * i).On(face);
        }
    }

    private void Join()
    {
        // Offline, only the notice is shown; this popup stays open, so the player can try again.
        if (!_clanManager.IsOnline()) PopupManager.Show(new NoConnectionPopupData(closeGame: false));
        else NameEditPopup.AskFirst(_profileManager, PopupManager, ShowPopup);
    }

    private void ShowPopup()
    {
        CloseIfOpen();
        // A clan may have let the player in while NameEditPopup had its turn; then there is
        // nothing left to enter.
        if (!_clanManager.HasClan) PopupManager.Show(new ClanEnterPopupData(joinTabEnabled: true));
    }
}
