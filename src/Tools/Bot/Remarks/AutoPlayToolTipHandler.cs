/*
 * Shows short remarks and keeps the last one with its time, which serves as a sign of life. Both
 * forms of Animate turn reasons into text and pass it to AnimateShow, which stamps LastTip and
 * LastTipTime; IsNoActionAwhile compares that stamp with the clock. Only the form for a single
 * reason also hands its text to the report. Long work has to make a remark now and then, or it
 * looks stuck.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Remarks;

/// <summary>Says what is being done. Who says nothing for long is stuck.</summary>
public sealed class AutoPlayToolTipHandler
{
    private const float _tipNoActionPeriod = 30;

    /// <summary>
    /// Decides which reasons can be shown: one without an entry is passed over by both forms of
    /// Animate. TaskTypeNotProcessed has none.
    /// </summary>
    private static readonly Dictionary<AutoPlayToolTipReason, string> _toolTipReasonDict = new()
    {
        [AutoPlayToolTipReason.Start] = "Auto Play Started!",
        [AutoPlayToolTipReason.Stop] = "Auto Play Stopped!",
        [AutoPlayToolTipReason.CheatNotAllowed] = "Cheat not allowed on this device!",
        [AutoPlayToolTipReason.InBaseMap] = "In Base Map cannot be activated!",
        [AutoPlayToolTipReason.NoActiveQuest] = "Can't find any active quest!",
        [AutoPlayToolTipReason.TaskTypeNotFound] = "Undefined Task Type!",
        [AutoPlayToolTipReason.CheatAddNeededItem] = "Needed Item added by using Cheat",
        [AutoPlayToolTipReason.QuestProcessStart] = "Quest Process Started!",
        [AutoPlayToolTipReason.TaskHandleStart] = "Task Processing",
        [AutoPlayToolTipReason.JobsStuck] = "Tool Stuck!",
        [AutoPlayToolTipReason.CollectItemStart] = "Trying to collect Item",
        [AutoPlayToolTipReason.CompleteEncounterStart] = "Trying to complete Encounter",
        [AutoPlayToolTipReason.ProduceItemStart] = "Trying to produce",
        [AutoPlayToolTipReason.GetItemOnClickable] = "Trying to get item on Destroyables and Claimables.",
        [AutoPlayToolTipReason.FarmingStart] = "Farming Started.",
        [AutoPlayToolTipReason.RestoreStart] = "Restore Building process is started.",
        [AutoPlayToolTipReason.RemoveMapItemStart] = "Removing Map Item Started.",
        [AutoPlayToolTipReason.RevealPositionStart] = "Reveal Position process is started.",
        [AutoPlayToolTipReason.UpgradeMapItemStart] = "Upgrading Map Item.",
        [AutoPlayToolTipReason.UnexpectedPopupShown] = "Unexpected Popup Shown.",
        [AutoPlayToolTipReason.CutsceneStart] = "Cutscene is Playing.",
        [AutoPlayToolTipReason.CookInFurnaceStart] = "Cooking in Furnace.",
        [AutoPlayToolTipReason.CollectGift] = "Collecting reachable Gifts.",
    };

    private static readonly Dictionary<AutoPlayCheatReasons, string> _cheatReasonDict = new()
    {
        [AutoPlayCheatReasons.SpeedUpProduction] = "Production Completed With Gem.",
        [AutoPlayCheatReasons.ScoreTypeNeed] = "Score type item needed.",
        [AutoPlayCheatReasons.RemoveMapItem] = "Insufficient Energy to Remove Map Item.",
        [AutoPlayCheatReasons.FarmComplete] = "Farm Completed with Gem.",
        [AutoPlayCheatReasons.SpeedUpClaim] = "Claim Speeded up with Gem.",
        [AutoPlayCheatReasons.ClaimRequirement] = "Claim Requirement added.",
        [AutoPlayCheatReasons.GetEncounterRequirement] = "Encounter Requirement added.",
        [AutoPlayCheatReasons.FurnaceCooldownComplete] = "Furnace cooldown completed with Gem.",
        [AutoPlayCheatReasons.ItemLocatedInBase] = "Item that can only be collected from BASE added.",
    };

    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly AutoPlayReportHandler _reportHandler = null!;

    /// <summary>Empty after a reset.</summary>
    public string LastTip { get; private set; } = "";

    /// <summary>In game time.</summary>
    public double LastTipTime { get; private set; }

    /// <summary>
    /// Throws for a reason that isn't in the table, unlike Animate, so a new cheat reason needs its
    /// text there.
    /// </summary>
    public static string GetCheatReason(AutoPlayCheatReasons reason) => _cheatReasonDict[reason];

    /// <summary>One remark, which the report hears, too.</summary>
    public void Animate(AutoPlayToolTipReason reason, string extra, float duration)
    {
        // Returns before the time is stamped, so a reason without text is no sign of life and
        // isn't reported either.
        if (!_toolTipReasonDict.TryGetValue(reason, out var message)) return;
        // Trim drops the line break when extra is empty: Start with "" gives just "Auto Play
        // Started!".
        var text = $"{message}\n{extra}".Trim();
        AnimateShow(text, duration);
        _reportHandler.RecordTooltip(text);
    }

    /// <summary>Several at once, with numbers. None: nothing is shown.</summary>
    public void Animate(IReadOnlyList<AutoPlayToolTipReason> reasons)
    {
        // Reasons without text go before the numbering, so it has no gaps: NoActiveQuest,
        // TaskTypeNotProcessed and JobsStuck become "1. Can't find any active quest!" and "2. Tool
        // Stuck!".
        var lines = reasons.Where(_toolTipReasonDict.ContainsKey)
            .Select((reason, i) => string.Create(CultureInfo.InvariantCulture, $"{i + 1}. {_toolTipReasonDict[reason]} \n"));
        // Trim takes off the space and line break that end the last line.
        var text = string.Concat(lines).Trim();
        if (text != "") AnimateShow(text, 1);
    }

    /// <summary>
    /// The stamp is taken when the remark begins; its duration doesn't lengthen the time allowed
    /// until the next one.
    /// </summary>
    public void AnimateShow(string text, float duration)
    {
        (LastTip, LastTipTime) = (text, Time.Now);
        _tooltip.AnimateShow(text, duration);
    }

    /// <summary>
    /// Takes the present time and not zero, so a full period passes before silence counts again.
    /// </summary>
    public void Reset() => (LastTip, LastTipTime) = ("", Time.Now);
    /// <summary>
    /// Exactly 30 is not yet too long: after a remark at 100 this is false at 130 and true at
    /// 130.5.
    /// </summary>
    public bool IsNoActionAwhile() => Time.Now - LastTipTime > _tipNoActionPeriod;
}
