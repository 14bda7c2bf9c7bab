/*
 * Moves the season's score to a wanted number or up to the target of a wanted stage, whichever is
 * higher. Prepare shows the state of the event and adds the two fields only while one is active.
 * ApplyCheat turns the wish into a gain, positive or negative, and sends it through the exchange.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Season;
using BrindleCove.Tools.Cheats.Overlay;
using static System.FormattableString;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>How far one has come in the season.</summary>
public sealed class CheatGoldPassEventScore : BaseCheat
{
    private const string Score = "Set Score";
    private const string Stage = "Unlock Stage";

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassScoreController _goldPassScoreController = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    /// <summary>
    /// The stage that Prepare has put in the field, kept to tell whether somebody has changed it.
    /// </summary>
    private int _shownStage;

    public override string Icon => "season-token-gold";

    public override void Prepare()
    {
        this.SetInfo("Event Id", _goldPassManager.CurrentGoldPassEventData?.Id.ToString(CultureInfo.InvariantCulture) ?? "");
        this.SetInfo("Event Status", _goldPassManager.GetStatus().ToString());
        this.SetInfo("Event TimeLeft In Seconds", _goldPassManager.GetRemainingTime());
        this.SetInfo("Next Event In Seconds", _goldPassManager.GetNextEventRemainingTime());
        if (!_goldPassManager.IsEventActive())
        {
            this.SetInfo("Error", "There is no event currently!");
            return;
        }

        this.SetIntArgument(Score, _goldPassScoreController.GetCumulativeScore());
        _shownStage = _goldPassManager.GetStage();
        this.SetIntArgument(Stage, _shownStage);
    }

    /// <exception cref="ArgumentException">There is no such stage.</exception>
    public override void ApplyCheat()
    {
        // The fields may be missing although an event is active now, if it began after Prepare
        // ran. Then there is nothing to read, and only the popup is closed.
        if (_goldPassManager.CurrentGoldPassEventData is { LastStage: var last } && _goldPassManager.IsEventActive()
            && argumentDictionary.ContainsKey(CheatArgumentHelper.PREFIX_INT + Score))
        {
            var stage = this.GetNumber(Stage);
            if (stage > last) throw new ArgumentException(Invariant($"There is no stage above {last}"));
            // The one that is shown already mustn't keep the score from falling
            var least = stage == _shownStage ? 0 : _goldPassManager.GetCumulativeTarget(stage);
            // With a score of 200, a wanted 120 and a newly chosen stage whose target is 300, the
            // result is 300 and the gain 100. With the stage left alone, 120 stands and the gain
            // is -80.
            var wanted = Math.Max(this.GetNumber(Score), least);
            var gain = wanted - _goldPassScoreController.GetCumulativeScore();
            if (gain != 0)
                _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.GoldPassEventScore, gain),
                    LogConstants.CHEAT_APPLY);
        }

        _popupManager.CloseCheats();
    }
}
