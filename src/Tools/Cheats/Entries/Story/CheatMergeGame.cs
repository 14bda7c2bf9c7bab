using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>The merge table: open it, clear it, begin it anew.</summary>
public sealed class CheatMergeGame : BaseCheat
{
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public CheatMergeGame() => this.MarkAsStarred();

    public override string Icon => "merge-token";

    public override void Prepare()
    {
        this.SetButtonArgument("Start", _mergeLaunchManager.StartMerge);
        this.SetButtonArgument("Stop", () => _mergeLaunchManager.HideMerge(false));
        this.SetButtonArgument("Print Active Event", () => _tooltip.AnimateShow(
            _mergeEventManager.GetActiveEvent() is { } week ? week.CascadeTrackId + " track is active" : "NO ACTIVE EVENT", 1));
        this.SetButtonArgument("Reset All Data", ResetRecord);
        this.SetButtonArgument("Enable Order Cheat", () => MergeOrderCheat.OrderCheatEnabled = true);
        this.SetButtonArgument("Clear Board", ClearBoard);
        this.SetButtonArgument("Reset cascade+board+ordercheat", () =>
        {
            MergeOrderCheat.OrderCheatEnabled = true;
            ResetRecord();
            _cascadeManager.ResetCascadeData();
        });
    }

    public override void ApplyCheat() { }

    private void ResetRecord() => _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, new WispMergeGameData());

    private void ClearBoard()
    {
        var record = _dataManager.GetData<WispMergeGameData>(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME)!; // always there
        record.MergeTileElements.Clear();
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, record);
    }
}
