/*
 * Pretends that the last login was as many days ago as one of the two comeback intervals, with a
 * total payment of one's choice. ApplyCheat hands both to ComebackManager, closes the cheats and,
 * if asked to, has the reward checked at once.
 */
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>As if one had been away for long.</summary>
public sealed class CheatComebackReward : BaseCheat
{
    private const string DROPDOWN_LAST_LOGIN_TIME = "Last Login Time";
    private const string TOTAL_PAYMENT = "Total Payment";
    private const string BOOL_CHECK_COMEBACK_REWARDS_IMMEDIATELY = "Check Comeback Rewards Immediately";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ComebackManager _comebackManager = null!;

    /// <summary>
    /// Keeps the choice when Prepare runs again and builds the dropdown anew.
    /// </summary>
    private int _index;

    public override string Icon => "heart";

    /// <summary>
    /// Seconds become days, so three times LiveCalendar.Day is shown as "3". ApplyCheat parses that
    /// text back, so it must stay a plain number.
    /// </summary>
    private List<string> Options =>
        [.. ((int[])[_comebackManager.FirstInterval, _comebackManager.SecondInterval])
            .Select(seconds => (seconds / LiveCalendar.Day).ToString(CultureInfo.InvariantCulture))];

    public override void Prepare()
    {
        this.SetDropdownArgument(DROPDOWN_LAST_LOGIN_TIME, Options, _index, option => _index = Options.IndexOf(option));
        this.SetIntArgument(TOTAL_PAYMENT, _comebackManager.TotalPayment);
        this.SetBoolArgument(BOOL_CHECK_COMEBACK_REWARDS_IMMEDIATELY, false);
    }

    public override void ApplyCheat()
    {
        var days = int.Parse(this.GetDropdownArgument(DROPDOWN_LAST_LOGIN_TIME)!, CultureInfo.InvariantCulture);
        // An empty field keeps the present payment, and a negative one counts as 0.
        _comebackManager.SetAndSaveCheatData(days, Math.Max(0, this.GetIntArgument(TOTAL_PAYMENT) ?? _comebackManager.TotalPayment));
        _popupManager.CloseCheats();
        if (this.GetBoolArgument(BOOL_CHECK_COMEBACK_REWARDS_IMMEDIATELY) == true) _comebackManager.AskForComebackReward();
    }
}
