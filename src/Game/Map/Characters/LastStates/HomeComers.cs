/*
 * Puts people at home once the story has come far enough for them. Check waits for the story
 * quests to be ready, then settles at once everybody whose quest is finished and lists the others
 * by the quest they wait for. The finish signal of such a quest settles its whole list and, if the
 * home island is on the screen, also makes their figures appear. The callback handed to Check is
 * kept for these later arrivals.
 */
using System.Collections;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>People who turn up on the home island when a step of the story is done.</summary>
public sealed class HomeComers
{
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterModelFactory _characterModelFactory = null!;
    [Inject] private readonly StrollingPlaces _strollingPlaces = null!;

    /// <summary>
    /// The key is the quest that has to finish, the value everybody who waits for it. An entry goes
    /// when its quest finishes, so a repeated signal finds nothing.
    /// </summary>
    private readonly Dictionary<int, List<CharacterInfo>> _questIdsToCheck = [];
    private Action<CharacterLastState>? _settle;

    /// <summary>Settles those whose time has come and waits for the others.</summary>
    /// <param name="isSettled">Whether they have a place at home already.</param>
    /// <param name="settle">Gives them one. Nobody saves it: each start finds it out from the story.</param>
    public IEnumerator Check(Func<string, bool> isSettled, Action<CharacterLastState> settle)
    {
        while (!_storyQuestManager.IsReady()) yield return null;

        // Has to be set before the loop and before the subscription, because both lead to
        // SetLastState, which calls it without a null check.
        _settle = settle;
        foreach (var info in _characterInfoManager.GetCollection().CharacterInfos)
        {
            var home = info.CharacterBaseSpawnInfo;
            // Quest id 0 means that nobody waits for the story here. The question to isSettled
            // keeps a place that somebody already has from being overwritten with their first one.
            if (home.SpawnQuestId == 0 || isSettled(info.TemplateName)) continue;
            // The quests of the path that this player doesn't take count as finished.
            var questId = home.OtherPathQuestId == 0 || _storyQuestManager.IsFinished(home.OtherPathQuestId)
                ? home.SpawnQuestId
                : home.OtherPathQuestId;
            // With SpawnQuestId 12 and OtherPathQuestId 20, quest 12 counts if 20 is finished at
            // this moment, otherwise 20 does. The choice isn't made again later.
            if (_storyQuestManager.IsFinished(questId)) SetLastState(info, isSpawn: false);
            else if (_questIdsToCheck.TryGetValue(questId, out var waiting)) waiting.Add(info);
            else _questIdsToCheck.Add(questId, [info]);
        }

        if (_questIdsToCheck.Count > 0) _signalBus.Subscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);
    }

    private static CharacterLastState HomeOf(CharacterInfo info) =>
        new(info.TemplateName, new(info.CharacterBaseSpawnInfo.X, info.CharacterBaseSpawnInfo.Y),
            info.CharacterBaseSpawnInfo.Facing.ToRotation());

    private void OnStoryQuestFinished(StoryQuestFinishedSignal signal)
    {
        if (!_questIdsToCheck.Remove(signal.StoryQuestModel.QuestInfo.QuestId, out var arrivals)) return;
        foreach (var info in arrivals) SetLastState(info, isSpawn: true);

        if (_questIdsToCheck.Count == 0) _signalBus.TryUnsubscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);
    }

    /// <summary>
    /// At the start only the state is recorded; during play the figure has to be spawned too. The
    /// state comes first, so it stands even when Spawn returns early.
    /// </summary>
    private void SetLastState(CharacterInfo info, bool isSpawn)
    {
        var home = HomeOf(info);
        _settle!(home);
        if (isSpawn) Spawn(home);
    }

    private void Spawn(CharacterLastState state)
    {
        var home = MapTypeHelper.BaseMapIndex;
        if (!_mapLoadManager.IsActiveMapBase()) return;
        // The state stays as it is when their cell can't be reached; only the figure is left out.
        // Otherwise the figure stands where FindRoom says, which needn't be the cell in the state.
        if (!_navigationManager.IsCellInNavGroup(home, state.LastPosition, NavigationGroupType.Reachable, allowDirtiedMap: false)) return;
        _characterManager.SpawnCharacter(
            _characterModelFactory.Create(state.TemplateName, _strollingPlaces.FindRoom(state.LastPosition), state.Rotation), null);
    }
}
