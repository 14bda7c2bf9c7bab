/*
 * Counts the player's deeds for each kind of review and asks for one when enough have come
 * together. A ReviewMomentSignal goes through TraceTriggerAction, which counts it, and
 * RequestTrigger, which checks the points, to ProcessDataKey, which asks. Each kind has one entry
 * in _dataDict, which is either in trigger mode, collecting points, or in cooldown. The answer
 * moves it on: a no starts the cooldown, the final yes ends the asking for good. The entries are
 * loaded in InitializeManager and saved after each such change.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Game.Reviews;

/// <summary>
/// Decides when the player is asked what they think of the game: after something good, rarely, and never again once they have said yes.
/// </summary>
public sealed class RateAppManager : Manager
{
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly IRateAppHandler _rateAppHandler = null!;

    private Dictionary<RateAppType, RateAppData> _dataDict = [];
    /// <summary>
    /// Isn't among the saved data, so each run begins active.
    /// </summary>
    private bool _isActive = true;

    protected override bool IsUseAssetLoader => false;

    private long Now => _rateAppHandler.GetServerTimeInSec();
    private string DataPath => PlayerFile.ReviewsOf(_userManager.GetWispAppUID());

    /// <summary>
    /// DataPath is built from the user's id, so the user has to be known before anything is loaded.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    /// <summary>The player has done something that counts.</summary>
    /// <param name="triggerPopup">Asks at once, if that was enough.</param>
    public void TraceTriggerAction(RateAppType type, string triggerType, bool triggerPopup)
    {
        if (!IsActiveAndEnabled(type)) return;
        // Comes before Count, which chooses the points to add to by the mode: a deed after the end
        // of a cooldown has to count towards the next question.
        ProcessTriggers(type);
        _dataDict[type].Count(triggerType);
        if (triggerPopup) RequestTrigger(type, isForce: false);
    }

    public void TraceAllTriggerActions(string triggerType, bool triggerPopup)
    {
        foreach (var type in _rateAppHandler.GetSupportedRateAppTypes()) TraceTriggerAction(type, triggerType, triggerPopup);
    }

    /// <summary>Asks if it is time, or in any case if forced. False: it isn't time, or the player isn't to be asked at all.</summary>
    public bool RequestTrigger(RateAppType type, bool isForce)
    {
        // Force skips the points and the cooldown, but not this: whoever has accepted isn't asked
        // even then.
        if (!IsActiveAndEnabled(type)) return false;
        if (!isForce)
        {
            ProcessTriggers(type);
            if (!_dataDict[type].IsTriggerReady()) return false;
        }

        // The answer to our own questions comes later through callbacks, so true means only that
        // the asking was begun.
        ProcessDataKey(type, isForce);
        return true;
    }

    public int GetTriggerActionTotal(RateAppType type, string triggerType)
    {
        if (!IsActiveAndEnabled(type)) return 0;
        ProcessTriggers(type);
        return CurrentActions(type)?.GetValueOrDefault(triggerType)?.total ?? 0;
    }

    public void ResetTriggerActionTotal(RateAppType type, string triggerType)
    {
        if (!IsActiveAndEnabled(type)) return;
        ProcessTriggers(type);
        if (CurrentActions(type)?.GetValueOrDefault(triggerType) is not { } action) return;
        var data = _dataDict[type];
        // The sums are kept beside the actions and not recounted from them, so the action's share
        // is taken out before its total is cleared: with 3 of 5 points from this action, 2 remain.
        data.tasktriggerPointTotal -= action.total;
        if (data.isInCooldown) data.cooldownPointTotal -= action.total;
        else data.triggerPointTotal -= action.total;
        action.total = 0;
    }

    public bool IsTaskTriggerReady(RateAppType type) => IsActiveAndEnabled(type)
        && _dataDict[type] is { isActivatedOnce: true } data
        && data.tasktriggerPointTotal >= _rateAppHandler.GetTaskTriggerParameters(type);

    public void UpdateTotalPoint(RateAppType type, int point)
    {
        // Changes the sum alone. The totals of the single actions stay, and IsTriggerReady still
        // holds each against its own minimum.
        var data = _dataDict[type];
        if (data.triggerPointTotal == point) return;
        LogManager.sendLogEvent(
            $"TotalPoint Updated :: Old:{data.triggerPointTotal} New:{point}", LogPriority.HIGH, nameof(RateAppManager),
            nameof(UpdateTotalPoint));
        data.triggerPointTotal = point;
    }

    /// <summary>
    /// Both throw for a kind without an entry, as before loading, where IsEnabled answers false.
    /// </summary>
    public int CooldownIndex(RateAppType type) => _dataDict[type].cooldownIndex;
    public bool IsRateAccepted(RateAppType type) => _dataDict[type].isRateAccepted;

    /// <summary>The player may be asked, sooner or later.</summary>
    public bool IsEnabled(RateAppType type) =>
        _dataDict.GetValueOrDefault(type) is { isInitialized: true, isRateAccepted: false } && _rateAppHandler.IsRateAppEnabled(type);

    /// <summary>While it isn't active, nothing counts.</summary>
    public void SetActive(bool param) => _isActive = param;

    /// <summary>For the makers: the peace is over.</summary>
    public void CheatEnterTriggerMode(RateAppType type) => EnterTriggerMode(type);
    public Dictionary<RateAppType, RateAppData> CheatGetData() => _dataDict;

    public void CheatUpdateData(Dictionary<RateAppType, RateAppData>? dataDict)
    {
        if (dataDict != null) _dataDict = dataDict;
    }

    public override void SaveData(bool isImmediate) => JsonSupport.Save(DataPath, _dataDict);

    protected override IEnumerator InitializeManager()
    {
        // The handler isn't among the dependencies, so it is awaited here; its kinds and
        // parameters are needed below.
        yield return Wait.Until(_rateAppHandler.IsReady);
        _dataDict = JsonSupport.LoadFromPersistent<Dictionary<RateAppType, RateAppData>>(DataPath);
        // Keeps what was loaded and gives a new entry only to a kind that the save doesn't know.
        foreach (var type in _rateAppHandler.GetSupportedRateAppTypes()) _dataDict.TryAdd(type, new());
        // A loaded entry that was set up before keeps its points and its cooldown.
        foreach (var (type, data) in _dataDict.Where(entry => !entry.Value.isInitialized).ToList())
        {
            data.isInitialized = true;
            EnterTriggerMode(type);
        }
        SetManagerReady();
        Save();
        // Comes last, as a moment that arrived before the entries exist would be dropped by
        // IsEnabled.
        Listen<ReviewMomentSignal>(moment => TraceTriggerAction(moment.Type, moment.Action, triggerPopup: true));
    }

    private bool IsActiveAndEnabled(RateAppType type) => _isActive && IsEnabled(type);
    private Dictionary<string, RateTriggerAction>? CurrentActions(RateAppType type) =>
        _dataDict[type] is { isInCooldown: true } data ? data.cooldownDict : _dataDict[type].triggerDict;

    private void EnterTriggerMode(RateAppType type) =>
        _dataDict[type].EnterTriggerMode(_rateAppHandler.GetTriggerParameters(type, _dataDict[type].cooldownIndex));

    private void ProcessTriggers(RateAppType type)
    {
        // No timer runs; a cooldown ends when somebody next counts, asks or reads a total. One of
        // 60 seconds begun at 1000 still holds at 1059 and is over at 1060.
        if (_dataDict[type] is { isInCooldown: true } data && data.IsCooldownOver(Now)) EnterTriggerMode(type);
    }

    /// <summary>Asks the player.</summary>
    private void ProcessDataKey(RateAppType type, bool isForced)
    {
        // The store's review reports no answer, so its cooldown starts at once. Our own question
        // waits for one: closed without an answer, it leaves mode and points as they are, and the
        // next deed that counts asks again.
        if (type == RateAppType.InAppReview)
        {
            _rateAppHandler.ShowInAppReview();
            EnterCooldownMode(type, isForced);
        }
        else _rateAppHandler.ShowLikeConfirmationPopup(OnLikeConfirmationYesCallback, OnConfirmationNoCallback);
        _dataDict[type].isActivatedOnce = true;

        void OnConfirmationNoCallback() => EnterCooldownMode(type, isForced);

        void OnLikeConfirmationYesCallback() =>
            _rateAppHandler.ShowRateConfirmationPopup(OnRateConfirmationYesCallback, OnConfirmationNoCallback);

        void OnRateConfirmationYesCallback()
        {
            // Saved before the player is sent away, so the yes is kept even if they don't return
            // to the game.
            _dataDict[type].Accept();
            Save();
            _rateAppHandler.RedirectToStorePage();
        }
    }

    /// <summary>Who was asked out of turn isn't left in peace for that.</summary>
    private void EnterCooldownMode(RateAppType type, bool isForced)
    {
        // A forced question clears only the task points; mode, trigger points and a running
        // cooldown stay. Otherwise the cooldown's rules are fetched with the index before it is
        // raised, so the first has index 0.
        if (isForced) _dataDict[type].tasktriggerPointTotal = 0;
        else _dataDict[type].EnterCooldownMode(_rateAppHandler.GetCooldownParameters(type, _dataDict[type].cooldownIndex), Now);
        Save();
    }
}
