/*
 * Shows how the cascades stand, in a tooltip, and resets them on request. Progress is read from
 * CascadeManager for the feature in the dropdown, while availability is collected from the signals
 * that a recalculation fires.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Live.Cascades;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The ways of gifts beside the cave and the merge table.</summary>
public sealed class CheatCascade : BaseCheat
{
    private const string Feature = "Active Cascades";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override string Icon => "gift-chest";

    public override void Prepare()
    {
        this.SetDropdownArgument(Feature, [CascadeFeatureConstants.CASCADE_MERGE_FEATURE, CascadeFeatureConstants.CASCADE_SLOT_FEATURE]);
        this.SetButtonArgument("Print Progress", PrintProgress);
        this.SetButtonArgument("Print Availibility", PrintAvailibility);
        this.SetButtonArgument("Reset Cascades", _cascadeManager.ResetCascadeData);
    }

    public override void ApplyCheat() { }

    private void PrintProgress()
    {
        var feature = this.GetDropdownArgument(Feature)!; // one of two is always chosen
        if (_cascadeManager.GetActiveCascadeProgressModelByFeature(feature) is not { } progress) Tell($"{feature} cascade not found");
        else Tell(
            $"{progress.StageProgress}/{_cascadeManager.GetTargetProgress(progress.CascadeId, progress.TrackId)} Stage:{progress.TrackStage}");
    }

    private void PrintAvailibility()
    {
        var tracks = new List<string>();
        // Note listens just while CalculateActiveTracks runs, so it catches only what is fired
        // during that call. Without the Unsubscribe, each press would leave one more listener
        // behind, which would go on filling its old list.
        _signalBus.Subscribe<CascadeStatusSignal>(Note);
        _cascadeInfoManager.CalculateActiveTracks();
        _signalBus.Unsubscribe<CascadeStatusSignal>(Note);
        // One line for each track, and their number goes along with the text. If no track has
        // reported, no tooltip appears.
        if (tracks.Count > 0) _tooltip.AnimateShow(string.Join('\n', tracks), tracks.Count);

        void Note(CascadeStatusSignal track) => tracks.Add(string.Create(CultureInfo.InvariantCulture,
            $"{track.CascadeId}-{track.TrackId}{(track.IsSleep ? " Sleep " : " Active ")}RemainingTime: {track.Duration}"));
    }

    /// <summary>
    /// Takes a FormattableString, not a string, so that the numbers are still unformatted here and
    /// can be written in the invariant culture.
    /// </summary>
    private void Tell(FormattableString text) => _tooltip.AnimateShow(text.ToString(CultureInfo.InvariantCulture), 1);
}
