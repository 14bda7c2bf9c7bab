/*
 * Offers buttons that open, leave, empty or reset the merge table and tell which event is active.
 * Prepare wires them all, and ApplyCheat stays empty because each button acts by itself. The board
 * is kept in the save under the merge game's keyword, but an open table has its own state and can
 * write it back. ResetRecord therefore leaves the table without saving, and ClearBoard refuses to
 * work while it is open.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Panels;
using BrindleCove.MergeGame.Staff;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>The merge table: open it, clear it, begin it anew.</summary>
public sealed class CheatMergeGame : BaseCheat
{
    private const string NoEvent = "NO ACTIVE EVENT";

    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public CheatMergeGame() => this.MarkAsStarred();

    /// <inheritdoc cref="MergeOrderCheat"/>
    public static bool OrderCheatEnabled
    {
        // The value lives in MergeOrderCheat. Other classes can only read it through here, as the
        // setter is private.
        get => MergeOrderCheat.OrderCheatEnabled;
        private set => MergeOrderCheat.OrderCheatEnabled = value;
    }

    public override string Icon => "merge-token";

    public override void Prepare()
    {
        this.SetButtonArgument("Start", Start);
        this.SetButtonArgument("Stop", () => _mergeLaunchManager.HideMerge(false));
        this.SetButtonArgument("Board Tools", OpenTools);
        // The event is looked up at each press, not when the buttons are made, so the answer is
        // current.
        this.SetButtonArgument("Print Active Event", () => _tooltip.AnimateShow(
            _mergeEventManager.GetActiveEvent() is { } week ? week.CascadeTrackId + " track is active" : NoEvent, 1));
        this.SetButtonArgument("Reset All Data", ResetRecord);
        this.SetButtonArgument("Enable Order Cheat", () => OrderCheatEnabled = true);
        this.SetButtonArgument("Clear Board", ClearBoard);
        this.SetButtonArgument("Reset cascade+board+ordercheat", () =>
        {
            OrderCheatEnabled = true; // on, and meant so: nothing switches it off before the game ends
            ResetRecord();
            _cascadeManager.ResetCascadeData();
        });
    }

    public override void ApplyCheat() { }

    private void Start()
    {
        if (_mergeEventManager.GetActiveEvent() == null)
        {
            _tooltip.AnimateShow(NoEvent, 1); // nothing would lie on the table
            return;
        }

        _popupManager.CloseCheats();
        _mergeLaunchManager.StartMerge();
    }

    private void OpenTools()
    {
        // The tools belong to a running table, so without one there is only a hint and the cheats
        // stay open.
        if (!UIManager.IsManagerActive())
        {
            _tooltip.AnimateShow("START THE TABLE FIRST", 1);
            return;
        }

        _popupManager.CloseCheats();
        DebugMenuPanel.Open();
    }

    /// <summary>Nothing that happens on the old board would be kept, so nobody stays there.</summary>
    private void ResetRecord()
    {
        // The empty record is set first, then the table is left with ignoreSave. A normal save on
        // leaving could put the old board over the new record.
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, new WispMergeGameData());
        _mergeLaunchManager.HideMerge(ignoreSave: true);
    }

    private void ClearBoard()
    {
        if (UIManager.IsManagerActive())
        {
            _tooltip.AnimateShow("LEAVE THE TABLE FIRST", 1); // it would write back what lies there
            return;
        }

        var record = _dataManager.GetData<WispMergeGameData>(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME)!; // always there
        // Only the tiles go; the rest of the record stays, unlike in ResetRecord, which replaces
        // it whole.
        record.MergeTileElements.Clear();
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, record);
    }
}
