/*
 * Names the services that are not ready yet, in a popup. Prepare only adds the button, and
 * ApplyCheat does nothing.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Whom a loading screen waits for that never ends.</summary>
public sealed class CheatLoading : BaseCheat
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public CheatLoading() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "waiting";

    public override void Prepare() => this.SetButtonArgument("List Waiting Managers", () =>
    {
        // Asked anew at each press, so a second press shows who has become ready since. An empty
        // list would leave the popup blank, hence "All ready".
        var waiting = Scenes.All<Service>().Where(service => !service.IsReady()).Select(service => service.GetType().Name).ToList();
        _popupManager.Show(
            new ConfirmationPopupData("Managers", waiting.Count == 0 ? "All ready" : string.Join('\n', waiting), [], "Ok", () => { }));
    });

    public override void ApplyCheat() { }
}
