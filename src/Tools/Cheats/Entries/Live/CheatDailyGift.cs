/*
 * Changes the day of the daily gift, its wait time or its opening at the next launch, each by a
 * button that acts at once. Applying the cheat only shows the popup: a day typed into the field
 * counts once its own button is pressed.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Presents.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The gift of the day.</summary>
public sealed class CheatDailyGift : BaseCheat
{
    private const string Day = "Gift Day";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly DailyGiftManager _dailyGiftManager = null!;

    public override string Icon => "gift";

    public override void Prepare()
    {
        this.SetIntArgument(Day, _dailyGiftManager.GetCurrentGiftDay());
        this.SetButtonArgument("Save Gift Day", () =>
        {
            // An empty field changes nothing.
            if (this.GetIntArgument(Day) is { } day) _dailyGiftManager.SetGiftDay(day);
        });
        this.SetButtonArgument("Reset Wait Time", _dailyGiftManager.ResetWaitTime);
        this.SetButtonArgument("Force Open Next Launch", _dailyGiftManager.SetForceOpen);
    }

    public override void ApplyCheat() => _popupManager.Show<DailyGiftPopup>();
}
