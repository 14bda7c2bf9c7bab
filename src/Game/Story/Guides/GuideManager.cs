/*
 * Runs guides one after another from a queue. The Add methods build a guide and enqueue it, and
 * ProcessQueue starts the next one whenever none is running. The running guide reports back
 * through two callbacks: completion moves on to the next, while cancelling drops the whole row.
 * ResetGuide is the common end of a row, also when a cutscene starts, and clears pictures, path
 * and chosen map. The goods the player is after are kept apart from that and must be cleared on
 * their own.
 */
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Story.Guides;

/// <inheritdoc cref="IGuideManager"/>
public sealed class GuideManager : Component, IGuideManager, IGuidePreSelection
{
    /// <summary>Whoever doesn't want the gifts of an event isn't troubled for long.</summary>
    private const float SecondsToGifts = 5;

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly GuidePath _path = null!;
    [Inject] private readonly HintChain _hintChain = null!;
    [Inject] private readonly GuidePurpose _purpose = null!;
    [Inject] private readonly QuestsTaskTypeSearcher _questsTaskTypeSearcher = null!;

    private readonly Queue<IGuide> _guideQueue = [];
    private IGuide? _activeGuide;
    /// <summary>
    /// True for a whole row, also in the moment between two guides when _activeGuide is null. With
    /// A and B queued it turns true when A starts, stays so when A completes, and turns false in
    /// the reset after B.
    /// </summary>
    private bool _isGuideActive;
    /// <summary>
    /// -1 stands for no goods chosen. ResetGuide leaves it as it is.
    /// </summary>
    private int _preSelectResourceItem = -1;
    private string _preSelectMapIndex = "";
    private Routine? _guideResetRoutine;

    public void AddCellPositionGuide(Vector2I cellPosition) => Add(_container.New<CellPositionGuide>().Init(cellPosition));
    public void AddMultipleCellPositionsGuide(IReadOnlyList<Vector2I> cellPositions) =>
        Add(_container.New<MultipleCellPositionsGuide>().Init(cellPositions));

    public void AddMapItemGuide(MapItemDefinition mapItemDefinition, bool isWorldPointerEnabled = true,
        bool isQuestBoundedCheckEnabled = true) =>
        Add(_container.New<MapItemGuide>().Init(mapItemDefinition, null, isWorldPointerEnabled, isQuestBoundedCheckEnabled));

    public void AddMapItemGuide(MapItem mapItem, bool isWorldPointerEnabled = true, bool isQuestBoundedCheckEnabled = true) =>
        Add(_container.New<MapItemGuide>().Init(mapItem.Definition, mapItem, isWorldPointerEnabled, isQuestBoundedCheckEnabled));

    public void AddMultipleMapItemsGuide(IReadOnlyList<MapItemDefinition> mapItemDefinitions) =>
        Add(_container.New<MultipleMapItemsGuide>().Init(mapItemDefinitions));

    public void AddAnimalGuide(MapItemDefinition mapItemDefinition, AnimalSlotModel animalSlotModel) =>
        Add(_container.New<AnimalGuide>().Init(mapItemDefinition, animalSlotModel));

    public void AddStoryQuestGuide(int questId) => Add(_container.New<StoryQuestGuide>().Init(questId));
    /// <summary>
    /// Enqueues nothing here: the searcher decides what to show.
    /// </summary>
    public void AddStoryQuestGuide(string taskType) => _questsTaskTypeSearcher.ShowQuestRewardHint(taskType);

    public void AddEventQuestGuide(int questId)
    {
        // Only the running guide is compared, not those waiting. Where no event has bound a guide,
        // the call does nothing.
        if (!IsQuestGuideActive(questId) && _container.TryResolve<IEventQuestGuide>() is { } guide) Add(guide.Init(questId));
    }

    public void AddEventRewardTrackGuide(int resourceItemType)
    {
        if (_container.TryResolve<IEventRewardTrackGuide>() is not { } guide) return;
        // Set first, because Add may start the guide at once.
        SetPreSelectResourceItem(resourceItemType);
        Add(guide.Init(resourceItemType));
        ResetGuideInSeconds<IEventRewardTrackGuide>(SecondsToGifts);
    }

    public void AddExpeditionGuide(string mapIndex, bool indicateExpeditionArea)
    {
        _guideQueue.Enqueue(_container.New<ExpeditionGuide>().Init(mapIndex, indicateExpeditionArea));
        _preSelectMapIndex = mapIndex; // before it starts: the chart opens on that page
        ProcessQueue();
    }

    public void AddClanGuide()
    {
        if (_container.TryResolve<IClanGuide>() is { } guide) Add(guide);
    }

    public void AddMergeGuide(int resourceItemType = -1)
    {
        if (_container.TryResolve<IMergeGuide>() is { } guide) Add(guide.Init(resourceItemType));
    }

    public void ResetGuide()
    {
        _isGuideActive = false;
        // The field is emptied before the guide is stopped, so if stopping makes it call back,
        // OnCancelled and OnCompleted see that it is no longer the active one and return.
        var active = _activeGuide;
        _activeGuide = null;
        active?.StopGuide();
        while (_guideQueue.TryDequeue(out var waiting)) waiting.StopGuide();
        _guideResetRoutine?.Stop();
        ClearPreSelectMapIndex();
        _pictures.ClearObjects();
        _path.Reset();
        _signalBus.Fire<GuideResetSignal>();
    }

    /// <summary>Unless the player is led to something else by then.</summary>
    public void ResetGuideInSeconds<T>(float seconds) where T : IGuide
    {
        // There is one countdown for all kinds: a new call replaces the one before.
        _guideResetRoutine?.Stop();
        _guideResetRoutine = this.CallAfterNSecond(seconds, () =>
        {
            if (_activeGuide is T) ResetGuide();
        });
    }

    public bool IsAnyGuideActive() => _isGuideActive;
    /// <summary>
    /// Can be true with no guide in the queue, since a path or a chain of hints lives on its own.
    /// </summary>
    public bool IsAnyContinuousGuideActive() => _path.IsPathActive() || _hintChain.IsFollowed;
    public bool IsQuestGuideActive(int questId) => _isGuideActive && _activeGuide is QuestGuide guide && guide.QuestID == questId;
    public void SetPreSelectResourceItem(int preSelectResourceItem) => _preSelectResourceItem = preSelectResourceItem;
    public int GetPreSelectResourceItem() => _preSelectResourceItem;
    public void ClearPreSelectResourceItem() => _preSelectResourceItem = -1;
    public string GetPreSelectMapIndex() => _preSelectMapIndex;
    public void ClearPreSelectMapIndex() => _preSelectMapIndex = "";

    protected override void OnEnable() => Listen<CutscenePlayStartedSignal>(ResetGuide);

    private void Add(IGuide guide)
    {
        _guideQueue.Enqueue(guide);
        ProcessQueue();
    }

    /// <summary>One at a time. The last one of a row clears the screen.</summary>
    private void ProcessQueue()
    {
        if (_activeGuide != null) return;
        if (!_guideQueue.TryDequeue(out var next))
        {
            // The queue has run dry after a completed guide. Without the check, listeners would
            // hear of a reset when no row was running.
            if (_isGuideActive) ResetGuide();
            return;
        }

        // Only the first guide of a row changes the purpose; those queued behind it find the flag
        // set.
        if (!_isGuideActive) _purpose.Change();
        (_isGuideActive, _activeGuide) = (true, next);
        next.StartGuide(() => OnCancelled(next), () => OnCompleted(next));
        // StartGuide may call back before it returns, and then this guide is over already and
        // isn't announced. The next line asks again, because a listener to this signal may have
        // ended it.
        if (_activeGuide == next) _signalBus.Fire(new GuideStartedSignal(next));
        if (_activeGuide == next && next is MapItemGuide guide) _signalBus.Fire(new MapItemGuideStartedSignal(guide));
    }

    private void OnCancelled(IGuide guide)
    {
        // A guide that was stopped or replaced may still call back, and mustn't end the one that
        // runs now.
        if (_activeGuide != guide) return;
        ResetGuide();
        ClearPreSelectResourceItem();
    }

    private void OnCompleted(IGuide guide)
    {
        if (_activeGuide != guide) return;
        if (guide is MapItemGuide { Target.ItemType: var type } && type.IsBasicMapItem())
            ClearPreSelectResourceItem(); // it is cleared: no window follows in which the goods could be chosen
        // Must be null before ProcessQueue, which otherwise returns without starting the next.
        _activeGuide = null;
        ProcessQueue();
    }
}
