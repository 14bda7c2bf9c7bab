/*
 * Shows a clan the player may look at from outside: emblem, name, description, required level, way
 * of joining and members. OnStart fills it once from the ClanData it was opened with; the members
 * are fetched by the shared list component in peek mode. It closes on a click outside or when a
 * ClanJoinSignal comes.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <param name="clan">Of somebody else.</param>
public sealed class ClanPeakPopupData(ClanData clan) : PopupData(nameof(ClanPeakPopup))
{
    public ClanData Clan => clan;
}

/// <summary>A look at who lives in a clan, before one joins it.</summary>
public sealed class ClanPeakPopup : GamePopup<ClanPeakPopupData>
{
    public ClanEmblem ClanEmblem { get; set; } = null!; // all of these are set by the template
    public Label ClanName { get; set; } = null!;
    public Label Description { get; set; } = null!;
    public Image JoinIcon { get; set; } = null!;
    public LocalizedLabelUI JoinText { get; set; } = null!;
    public Label MinLevel { get; set; } = null!;
    public ClanMyClubTabMembers Members { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        var clan = Data.Clan;
        Listen<ClanJoinSignal>(CloseIfOpen);
        ClanPieces.ShowClan(clan, ClanEmblem, ClanName, Description);
        MinLevel.Text = clan.RequiredLevel.ToString(CultureInfo.InvariantCulture);
        ClanMembersTemplates.ShowJoinMethod(clan, JoinIcon, JoinText);
        // Must come before Refresh. Without it the list isn't in peek mode and would fetch the
        // members of the player's own clan.
        Members.Init(clan, peekMode: true);
        // In peek mode the list asks the service by clan id and pays no heed to useCache.
        Members.Refresh(useCache: false);
    }
}
