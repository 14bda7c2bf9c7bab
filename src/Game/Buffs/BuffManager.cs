/*
 * Holds the buffs that the player has, answers what they add up to, and keeps them in the save. At
 * the start InitializeManager maps names to handlers, waits until these are ready, reads the
 * record and binds the timers. Saved buffs with marks become active at once; the others wait in a
 * second list until AddBuff claims them, and the next SaveData ends those left over. AddBuff and
 * RemoveBuff change the active list, call the handler, save and then fire a signal. A finished
 * timer comes back through TimerFinished, which reads the buff from its key.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs;

public sealed class BuffManager : Manager, IBuffManager, ITimerSubscriber
{
    public const string TIMER_GROUP_NAME = SoftDataReset.Buffs;

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly RemoteBuffValues _remoteValues = null!;
    [Inject] private readonly List<IBuffHandler> _buffHandlers = null!;

    /// <summary>
    /// Keys are handler class names without their suffix, and without marks. InitializeManager
    /// fills it, so until then GetBuffHandler throws for each name.
    /// </summary>
    private readonly Dictionary<string, IBuffHandler> _buffHandlersByName = new(StringComparer.Ordinal);
    /// <summary>
    /// In the order of granting, which decides where only the first buff counts. Equal ones may
    /// stand side by side, each for one grant.
    /// </summary>
    private readonly List<BuffModel> _activeBuffModels = [];

    /// <summary>Their lasting effects are in force, but nobody has granted them again since the start.</summary>
    private readonly List<BuffModel> _savedBuffModels = [];

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_timerManager, _dataManager];

    public void AddBuff(string buffName, KeyValueParameters parameters, float value)
    {
        var (buff, handler) = (new BuffModel(buffName, parameters, value), GetBuffHandler(buffName));
        _activeBuffModels.Add(buff);
        // Equality ignores marks and small differences in value. If a saved buff matches, its
        // effect is in force already: it only moves to the active list, without handler, save or
        // signal.
        if (_savedBuffModels.Remove(buff)) return;
        handler.OnBuffAdded(parameters, value);
        NoteChange(buff);
        _signalBus.Fire(new BuffAddedSignal(buff.ToInfo()));
    }

    public void RemoveBuff(string buffName, KeyValueParameters parameters, float value)
    {
        var buff = new BuffModel(buffName, parameters, value);

        // Of equal ones, that of the same name ends: another would outlive its own timer.
        var ending = _activeBuffModels.FindIndex(active => active.BuffName == buffName && active.Equals(buff));
        // None has that exact name, so the first equal one will do: a call for "X" can end "X*".
        if (ending < 0) ending = _activeBuffModels.IndexOf(buff);
        if (ending < 0) return;
        var ended = _activeBuffModels[ending];
        _activeBuffModels.RemoveAt(ending);
        GetBuffHandler(buffName).OnBuffRemoved(parameters, value);
        // The buff that left the list decides whether to save, since its name may bear marks where
        // the caller's has none.
        NoteChange(ended);
        _signalBus.Fire(new BuffRemovedSignal(buff.ToInfo()));
    }

    public void DeleteActiveBuffs() => _activeBuffModels.Clear();

    public float GetBuff(BuffType buffType)
    {
        // Remote settings only replace the value of a buff that is there. Without one the default
        // holds, even if a remote value exists.
        if (OfType(buffType).FirstOrDefault() is not { } buff) return GetDefaultValueForBuffType(buffType);
        return _remoteValues.IsBuffValueOverridenByRemoteConfig(buffType)
            ? _remoteValues.GetRemoteConfigValueForBuff(buffType)
            : buff.Value;
    }

    public float GetBuff(MapItemDefinition mapItemDefinition, BuffType buffType) =>
        GetBuff(mapItemDefinition.ItemType, mapItemDefinition.ItemSubType, buffType);

    public float GetBuff(MapItemType type, string subType, BuffType buffType) =>
        Sum(GetActiveBuffsOfType(type, subType, buffType), buffType);

    public float GetBuff(MapItemDefinition mapItemDefinition, RecipeBase recipe, BuffType buffType) => Sum(
        OfType(buffType)
            .Where(buff => HandlerOf<IRecipeBuffHandler>(buff).CanBuff(buff.BuffParameters, mapItemDefinition, recipe)), buffType);

    /// <summary>
    /// Only the first match counts, without a sum, and the cast drops fractions: 2.9 becomes 2.
    /// </summary>
    public int GetBuff(ExchangeData exchangeData, BuffType buffType) => (int)(
        OfType(buffType).FirstOrDefault(buff => HandlerOf<IExchangeBuffHandler>(buff).CanBuff(buff.BuffParameters, exchangeData))?.Value
        ?? GetDefaultValueForBuffType(buffType));

    public float GetDefaultValueForBuffType(BuffType buffType) => buffType == BuffType.RecipeMultiplier ? 1 : 0;

    public List<BuffModel> GetActiveBuffsOfType(MapItemType type, string subType, BuffType buffType) =>
        [.. OfType(buffType).Where(buff => HandlerOf<IMapItemTypeSubtypeBuffHandler>(buff).CanBuff(buff.BuffParameters, type, subType))];

    public List<BuffModel> GetActiveEventBuffs() => _activeBuffModels.FindAll(buff => GetEventBuffHandler(buff.BuffName) != null);

    public bool IsBuffAdded(string buffName, KeyValueParameters parameters, float value) =>
        _activeBuffModels.Contains(new BuffModel(buffName, parameters, value));

    public bool IsBuffExists(string buffName) => _activeBuffModels.Exists(buff => buff.CleanName == buffName);

    /// <summary>
    /// Fractions are dropped after adding: 1.5 and 1.5 give 3, not 2.
    /// </summary>
    public int GetTotalBuffValue(string buffName) => (int)GetBuffValues(buffName).Sum();

    /// <summary>
    /// Unclaimed saved buffs count too, since their effects are in force; GetBuff looks at active
    /// ones only. The name must come without marks.
    /// </summary>
    public IEnumerable<float> GetBuffValues(string buffName) =>
        _activeBuffModels.Concat(_savedBuffModels).Where(buff => buff.CleanName == buffName).Select(buff => buff.Value);

    public IBuffHandler GetBuffHandler(string buffName) =>
        FindHandler(buffName) ?? throw new KeyNotFoundException($"No buff is called \"{BuffName.Clean(buffName)}\"");

    public IEventBuffHandler? GetEventBuffHandler(string buffName) => GetBuffHandler(buffName) as IEventBuffHandler;
    public BuffType GetBuffType(string buffName) => GetBuffHandler(buffName).BuffType;
    public bool IsBuffTypeSavedToCloud(string buffName) => GetBuffHandler(buffName).IsCloudSaveEnabled;
    public bool IsExchangeBuff(string buffName) => BuffName.IsMarked(buffName);

    public TimerIdentifier GenerateTimerIdentifier(BuffModel buff) => new(TIMER_GROUP_NAME, buff.TimerKey);

    public void StartTimer(string buffName, KeyValueParameters parameters, float value, float duration) =>
        _timerManager.StartTimer(this, GenerateTimerIdentifier(new(buffName, parameters, value)), duration, isRepeating: false);

    public void StartTimerAndPreventDuplicate(BuffInfo info, float duration)
    {
        // At least one mark is added, then more while such a timer exists: if "X*" is taken, the
        // info becomes "X**". The caller's object changes, so a buff granted from it afterwards
        // matches this timer.
        do info.BuffName = BuffName.AddMark(info.BuffName);
        while (IsBuffTimerExists(new(info)));
        StartTimer(info.BuffName, info.BuffParameters, info.Value, duration);
    }

    public void EndAt(BuffModel buff, DateTime end) => _timerManager.StartTimer(this, GenerateTimerIdentifier(buff), end);

    public bool IsBuffTimerExists(BuffModel buff) => _timerManager.IsTimerExist(GenerateTimerIdentifier(buff));
    public float GetRemainingTimeInSeconds(BuffInfo info) => _timerManager.GetSecondsToFinish(GenerateTimerIdentifier(new(info)));

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        var buff = BuffModel.FromTimerKey(identifier.KeyName);
        var handler = FindHandler(buff.BuffName);
        // A periodic handler acts and its buff stays active. For the others the end of the timer
        // is the end of the buff.
        if (handler is ITimerDependentBuffHandler periodic) periodic.OnTimerFinished(buff.BuffParameters, buff.Value);
        else if (handler != null) this.RemoveBuff(buff); // a save may know others than this version
    }

    public string GetInfoTranslation(BuffInfo info) => GetBuffHandler(info.BuffName).GetInfoTranslation(info);
    public string GetBubbleInfoTranslation(BuffInfo info) => GetBuffHandler(info.BuffName).GetBubbleInfoTranslation(info);
    public string GetTitleTranslation(BuffInfo info) => GetBuffHandler(info.BuffName).GetTitleTranslation(info);
    public string GetThumbnailEffectText(BuffInfo info) => GetBuffHandler(info.BuffName).GetThumbnailEffectText(info.Value);

    public void SetThumbnailSprite(Image image, BuffInfo info, Action<bool>? callback = null) =>
        GetBuffHandler(info.BuffName).SetThumbnailSprite(image, info, callback);

    public void SetIconSprite(Image image, BuffInfo info, Action<bool>? callback = null) =>
        GetEventBuffHandler(info.BuffName)?.SetIconSprite(image, info, callback);

    public override void LoadData()
    {
        // With no record or an empty one both lists stay as they are, including what was granted
        // before.
        if (Record is not { BuffsList.Count: > 0 } record) return;
        _savedBuffModels.Clear();
        _activeBuffModels.Clear();
        foreach (var saved in record.BuffsList)
            if (Read(saved) is { } buff) GoOnWith(buff);
    }

    public override void SaveData(bool isImmediate)
    {
        // Must come first: HandOver also writes the unclaimed buffs, and would keep them for
        // another start.
        EndUnclaimedBuffs();
        HandOver(isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        // Has to precede LoadData, which drops saved buffs whose name finds no handler here.
        foreach (var handler in _buffHandlers) _buffHandlersByName[BuffName.Of(handler.GetType())] = handler;

        // What was granted before the start may take effect at once, and needs its services for it.
        while (!_buffHandlers.TrueForAll(handler => handler.IsReady())) yield return null;
        LoadData();
        // Only after loading, so that a timer that has run out finds its buff in the active list
        // and can remove it.
        BindTimers();
        Listen<MainSceneReadySignal>(BindTimers);
        Listen<ExpeditionChangeStartedSignal>(UnbindTimers);
        Listen<ExpeditionChangedSignal>(BindTimers);
        SetManagerReady();
        HandOver(isImmediate: false); // without those whose time ran out meanwhile: their timers are gone
    }

    private WispBuffsData? Record => _dataManager.GetData<WispBuffsData>(WispDataConstants.WISPDATA_KEYWORD_BUFFS);

    /// <summary>
    /// Other buffs are left out of the save, so their owners must grant them after each start.
    /// </summary>
    private bool IsSaved(BuffModel buff) => IsExchangeBuff(buff.BuffName) || IsBuffTypeSavedToCloud(buff.BuffName);

    /// <summary>Timers and lasting effects are in the next save at once, and none of them may be there without its buff.</summary>
    private void NoteChange(BuffModel buff)
    {
        // Before the start is over nothing is written: the record may not have been read yet, and
        // HandOver would empty it.
        if (IsReady() && IsSaved(buff)) HandOver(isImmediate: false);
    }

    private void HandOver(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.BuffsList.Clear();
        // Unclaimed buffs are written along with the active ones, or a save before their owners
        // return would lose them while their effects stay.
        record.BuffsList.AddRange(_activeBuffModels.Where(IsSaved).Concat(_savedBuffModels).Select(buff => buff.ConvertToWisp()));
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_BUFFS, record, isImmediate);
    }

    private void BindTimers() => _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);
    private void UnbindTimers() => _timerManager.UnbindGroup(TIMER_GROUP_NAME);

    /// <summary>None: this version doesn't know it, or it is damaged. Without it the player can go on.</summary>
    private BuffModel? Read(WispBuffData saved)
    {
        try
        {
            _ = GetBuffHandler(saved.BuffName ?? "");
            return new(saved);
        }
        catch (Exception e) when (IsDamage(e))
        {
            NoteDamage(saved.BuffName, e);
            return null;
        }
    }

    /// <summary>
    /// Missing handlers, unreadable numbers and bad arguments count as damage. Other exceptions
    /// pass through and stop the loading.
    /// </summary>
    private static bool IsDamage(Exception e) => e is KeyNotFoundException or FormatException or ArgumentException;

    private static void NoteDamage(string? buffName, Exception e) => LogManager.sendLogWarningEvent(
        "Unknown buff in save", LogPriority.HIGH, nameof(BuffManager), nameof(LoadData),
        new Dictionary<string, object?> { ["BuffName"] = buffName }.AppendExceptionExtra(e));

    /// <summary>A lasting effect is in the save already and must not come twice.</summary>
    private void GoOnWith(BuffModel buff)
    {
        // Without marks the buff belongs to an owner who has to grant it again; it waits until
        // AddBuff matches it.
        if (!IsExchangeBuff(buff.BuffName))
        {
            _savedBuffModels.Add(buff);
            return;
        }
        // With marks it needs no new grant and is active at once. Its handler runs only if the
        // effect isn't part of the save, and listeners hear of it unless that fails.
        _activeBuffModels.Add(buff);
        if (IsBuffTypeSavedToCloud(buff.BuffName) || TryApply(buff)) _signalBus.Fire(new BuffAddedSignal(buff.ToInfo()));
    }

    /// <summary>False: it lacks what its handler must know, and is left out, too.</summary>
    private bool TryApply(BuffModel buff)
    {
        try
        {
            GetBuffHandler(buff.BuffName).OnBuffAdded(buff.BuffParameters, buff.Value);
            return true;
        }
        catch (Exception e) when (IsDamage(e))
        {
            _activeBuffModels.Remove(buff);
            NoteDamage(buff.BuffName, e);
            return false;
        }
    }

    /// <summary>
    /// By the time the game first goes to the background or ends, owners have granted their buffs again. The others end, and begin anew if
    /// an owner comes later.
    /// </summary>
    private void EndUnclaimedBuffs()
    {
        // The copy is worked through after the list is emptied, so a handler that asks for
        // GetBuffValues meanwhile no longer finds these.
        var unclaimed = _savedBuffModels.ToList();
        _savedBuffModels.Clear();
        foreach (var buff in unclaimed)
        {
            try
            {
                GetBuffHandler(buff.BuffName).OnBuffRemoved(buff.BuffParameters, buff.Value);
            }
            catch (Exception e)
            {
                LogManager.sendLogWarningEvent("Cannot remove buff", LogPriority.HIGH, nameof(BuffManager), "OnBuffRemoved", e.GetExtra());
            }
        }
    }

    private IEnumerable<BuffModel> OfType(BuffType buffType) => _activeBuffModels.Where(buff => GetBuffType(buff.BuffName) == buffType);

    /// <summary>
    /// Values are added, not multiplied: two recipe multipliers of 2 give 4. A sum of 0, from no
    /// buffs or from ones that cancel out, such as 0.5 and -0.5, becomes the default.
    /// </summary>
    private float Sum(IEnumerable<BuffModel> buffs, BuffType buffType) =>
        buffs.Sum(buff => buff.Value) is not 0 and var sum ? sum : GetDefaultValueForBuffType(buffType);

    /// <summary>
    /// The cast throws if the buff's handler lacks the interface, so callers must ask with types
    /// whose handlers have it.
    /// </summary>
    private THandler HandlerOf<THandler>(BuffModel buff) where THandler : IBuffHandler => (THandler)GetBuffHandler(buff.BuffName);

    private IBuffHandler? FindHandler(string buffName) => _buffHandlersByName.GetValueOrDefault(BuffName.Clean(buffName));
}
