using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>The way to the neighbours for whoever has never had any: it waits in the bell, and calls nobody.</summary>
public sealed class ClanDoor : DockButton
{
    [Inject] private readonly ClanArea _clanArea = null!;

    protected override bool IsReady => _clanArea.IsAwake;

    protected override DockLook? GetLook() =>
        _clanArea.IsForStrangers ? new() { Text = Texts.GetLocalizedString("clan.area.wave") } : null;

    protected override void Open() => _clanArea.OnButtonClicked(forceChatTab: false);

    protected override void Begin()
    {
        Listen<ClanJoinSignal>(RefreshView);
        Listen<ClanLeaveSignal>(RefreshView);
        Listen<ClanUpdateSignal>(RefreshView);
        Listen<ClanAreaRefreshNotificationTriggerSignal>(RefreshView); // the clan may only be known now
        Listen<LevelChangedSignal>(RefreshView);
        Listen<CompanySwitchedSignal>(RefreshView);
    }
}
