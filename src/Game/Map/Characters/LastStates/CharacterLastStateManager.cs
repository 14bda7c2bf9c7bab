using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <inheritdoc cref="ICharacterLastStateManager"/>
public sealed class CharacterLastStateManager : Manager, ICharacterLastStateManager, IDynamicMapData
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly HomeComers _homeComers = null!;
    [Inject(Optional = true)] private readonly ICutsceneManager? _cutsceneManager = null;

    private readonly Dictionary<string, CharacterLastStatesOfMap> _committedLastStatesOfMaps = new(StringComparer.Ordinal);
    private readonly MapModelCollection<CharacterLastStatesOfMap> _mapModels = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _characterInfoManager];

    public List<CharacterLastStateCommit?> SetFromCutscene(string mapIndex, CutsceneInfo cutsceneInfo) =>
    [
        .. new CutsceneCommandIterator(cutsceneInfo).Where(command => command.CommandName != "End" && LeavesCharacter(command))
            .Select(command => CutsceneStates.IsPlaced(command)
                ? CommitSaveState(mapIndex, CutsceneStates.Read(command))
                : CommitRemoveState(mapIndex, CutsceneStates.NameIn(command))),
    ];

    public CharacterLastStateCommit CommitSaveState(string mapIndex, CharacterLastState lastState)
    {
        (_mapModels.GetModel(mapIndex) ?? _mapModels.Add(mapIndex, new(mapIndex))).Set(lastState);
        Save();
        return new(mapIndex, lastState);
    }

    public CharacterLastStateCommit? CommitRemoveState(string mapIndex, string templateName)
    {
        if (!(_mapModels.GetModel(mapIndex)?.Remove(templateName) ?? false)) return null;
        Save();
        return new(mapIndex, new(templateName, Vector2I.One, CharacterFacing.Down.ToRotation()), Remove: true);
    }

    public void Push(CharacterLastStateCommit? commit)
    {
        if (commit is { Remove: true }) _committedLastStatesOfMaps.GetValueOrDefault(commit.MapIndex)?.Remove(commit.Commit.TemplateName);
        else if (commit != null) Committed(commit.MapIndex).Set(commit.Commit);
    }

    public void Push(IEnumerable<CharacterLastStateCommit?> commits)
    {
        foreach (var commit in commits) Push(commit);
    }

    public CharacterLastState? GetCharacterLastState(string mapIndex, string templateName) =>
        _committedLastStatesOfMaps.GetValueOrDefault(mapIndex)?.ModelDataById.GetValueOrDefault(templateName);

    public bool IsCharacterActive(string mapIndex, string templateName) => GetCharacterLastState(mapIndex, templateName) != null;

    public IReadOnlyCollection<CharacterLastState> GetCharacterLastStatesOfMap(string mapIndex) =>
        [.. _committedLastStatesOfMaps.GetValueOrDefault(mapIndex)?.ModelDataById.Values ?? []];

    public void InitMapData(string mapIndex, CharacterLastStatesOfMap data)
    {
        _committedLastStatesOfMaps[mapIndex] = data;
        _mapModels.Add(mapIndex, CharacterLastStatesOfMap.FromWispData(data.ToWispData()));
    }

    public void InitMapData(string mapIndex) { }

    public bool RemoveMapData(string mapIndex)
    {
        var isRemoved = _committedLastStatesOfMaps.Remove(mapIndex) | _mapModels.Remove(mapIndex);
        if (isRemoved) Save();
        return isRemoved;
    }

    public override void LoadData()
    {
        if (Record is not { CharacterLastStatesOfMap.Count: > 0 } record) return;
        _committedLastStatesOfMaps.Clear();
        _mapModels.Clear();
        foreach (var saved in record.CharacterLastStatesOfMap.Values)
            InitMapData(saved.MapIndex ?? "", CharacterLastStatesOfMap.FromWispData(saved));
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.CharacterLastStatesOfMap.Clear();
        foreach (var (mapIndex, states) in _mapModels.GetAllModels())
        {
            if (!states.IsEmpty) record.CharacterLastStatesOfMap[mapIndex] = states.ToWispData();
        }

        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP, record);
    }

    public override void Dispose()
    {
        _homeComers.Dispose();
        base.Dispose();
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        _quitHelper.TriggerBeforeQuitActions += Save;
        SetManagerReady();
        StartRoutine(_homeComers.Check(
            name => IsCharacterActive(MapTypeHelper.BaseMapIndex, name), state => Committed(MapTypeHelper.BaseMapIndex).Set(state), Save));
        yield break;
    }

    private WispCharacterLastStatesByMapData? Record =>
        _dataManager.GetData<WispCharacterLastStatesByMapData>(WispDataConstants.WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP);

    private CharacterLastStatesOfMap Committed(string mapIndex)
    {
        if (!_committedLastStatesOfMaps.TryGetValue(mapIndex, out var states)) _committedLastStatesOfMaps.Add(mapIndex, states = new(mapIndex));
        return states;
    }

    private bool LeavesCharacter(CutsceneCommandInfo command) =>
        _cutsceneManager != null && CutsceneStates.HasName(command)
        && _cutsceneManager.GetCommandExecutorType(command.CommandName).IsAssignableTo(typeof(ICharacterStateExecutor));
}
