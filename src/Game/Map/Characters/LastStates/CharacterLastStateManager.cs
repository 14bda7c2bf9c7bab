/*
 * Keeps two sets of character places for each map: the models of the base class, which go into the
 * save, and the committed states, which the queries read. The Commit methods change the models,
 * save, and return a commit; Push later applies that commit to the committed states. In between,
 * the save is ahead of what the queries tell. LoadData and InitMapData bring both sets level.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <inheritdoc cref="ICharacterLastStateManager"/>
public sealed class CharacterLastStateManager
    : SavedByMap<CharacterLastStatesOfMap, WispCharacterLastStatesByMapData, WispCharacterLastStatesOfMapData>, ICharacterLastStateManager,
        IDataResettable
{
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly HomeComers _homeComers = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;

    /// <summary>
    /// Must not share its objects with the models, or a commit would show before it is pushed;
    /// hence the calls to Copy.
    /// </summary>
    private readonly Dictionary<string, CharacterLastStatesOfMap> _committedLastStatesOfMaps = new(StringComparer.Ordinal);

    protected override bool IsUseAssetLoader => false;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() => [.. base.GetDependencies(), _characterInfoManager];

    /// <summary>
    /// The list is built in full before it is returned, so all changes to the models are made by
    /// then. End is sorted out before LeavesCharacter asks for an executor type. A null entry is a
    /// removal that found nobody.
    /// </summary>
    public List<CharacterLastStateCommit?> SetFromCutscene(string mapIndex, CutsceneInfo cutsceneInfo) =>
    [
        .. new CutsceneCommandIterator(cutsceneInfo)
            .Where(command => command.CommandName != CutsceneCommands.End && LeavesCharacter(command))
            .Select(command => CutsceneStates.IsPlaced(command)
                ? CommitSaveState(mapIndex, CutsceneStates.Read(command))
                : CommitRemoveState(mapIndex, CutsceneStates.NameIn(command))),
    ];

    /// <summary>
    /// If somebody stands at (1, 1) and is committed to (3, 4), GetCharacterLastState still gives
    /// (1, 1) until the returned commit is pushed.
    /// </summary>
    public CharacterLastStateCommit CommitSaveState(string mapIndex, CharacterLastState lastState)
    {
        GetOrCreateMapModel(mapIndex).Set(lastState);
        Save();
        return new(mapIndex, lastState);
    }

    public CharacterLastStateCommit? CommitRemoveState(string mapIndex, string templateName)
    {
        // An unknown map and an unknown name both end here, with nothing saved.
        if (!(GetModel(mapIndex)?.Remove(templateName) ?? false)) return null;
        Save();
        // Position and rotation only fill the record; Push reads just the map and the name of a
        // removal.
        return new(mapIndex, new(templateName, Vector2I.One, CharacterFacing.Down.ToRotation()), Remove: true);
    }

    public void Push(CharacterLastStateCommit? commit)
    {
        // A removal on a map without committed states does nothing, while a placement creates the
        // entry for its map.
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
        SetModel(mapIndex, data.Copy());
    }

    /// <summary>
    /// Both sets must lose the map: with || a successful first removal would skip the base class.
    /// </summary>
    public override bool RemoveMapData(string mapIndex) => _committedLastStatesOfMaps.Remove(mapIndex) | base.RemoveMapData(mapIndex);

    public override void LoadData()
    {
        base.LoadData();
        foreach (var (mapIndex, states) in Models) _committedLastStatesOfMaps[mapIndex] = states.Copy();
    }

    protected override Dictionary<string, WispCharacterLastStatesOfMapData> MapsIn(WispCharacterLastStatesByMapData record) =>
        record.CharacterLastStatesOfMap;

    protected override CharacterLastStatesOfMap Read(string mapIndex, WispCharacterLastStatesOfMapData saved) =>
        CharacterLastStatesOfMap.FromWispData(mapIndex, saved);

    /// <summary>
    /// A map on which nobody is left gives null rather than an empty record.
    /// </summary>
    protected override WispCharacterLastStatesOfMapData? Write(CharacterLastStatesOfMap model) => model.IsEmpty ? null : model.ToWispData();

    protected override IEnumerator InitializeManager()
    {
        // Loaded before the check below starts, since that asks IsCharacterActive, which finds
        // nobody while the committed states are empty.
        LoadData();
        _quitHelper.TriggerBeforeQuitActions += Save;
        SetManagerReady();
        StartRoutine(_homeComers.Check(
            name => IsCharacterActive(MapTypeHelper.BaseMapIndex, name), state => Committed(MapTypeHelper.BaseMapIndex).Set(state)));
        yield break;
    }

    private CharacterLastStatesOfMap Committed(string mapIndex)
    {
        if (!_committedLastStatesOfMaps.TryGetValue(mapIndex, out var states))
            _committedLastStatesOfMaps.Add(mapIndex, states = new(mapIndex));
        return states;
    }

    /// <summary>
    /// The name is tested first, so no executor type is looked up for a command without one.
    /// </summary>
    private bool LeavesCharacter(CutsceneCommandInfo command) =>
        CutsceneStates.HasName(command)
        && _cutsceneManager.GetCommandExecutorType(command.CommandName).IsAssignableTo(typeof(ICharacterStateExecutor));
}
