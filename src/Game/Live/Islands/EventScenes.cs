/*
 * Queues the cutscenes of event quests, with a badge per scene as the mark that it still has to be
 * heard. An activated quest marks its opening scene; a finished one drops that mark and sets one
 * for its closing scene. Marked scenes are queued only while their quest's map is the active one,
 * so the search runs again after each mark, each expedition change and when the main scene
 * appears. The mark goes when the cutscene has finished playing.
 */
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// Plays what people say on the islands. The first words wait for the player, who may sail there days after the island has come into
/// sight, and start the game many times in between. Whoever closes it while somebody speaks hears that again.
/// </summary>
public sealed class EventScenes : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly CutscenePlayQueue _cutscenePlayQueue = null!;

    /// <summary>
    /// Scenes already handed to the queue. Their badge stays until they end, so without this set
    /// each new search would queue them again.
    /// </summary>
    private readonly HashSet<string> _queued = new(StringComparer.Ordinal);

    public void Initialize()
    {
        _signalBus.Subscribe<EventQuestActivatedSignal>(OnEventQuestActivated);
        _signalBus.Subscribe<EventQuestFinishedSignal>(OnEventQuestFinished);
        _signalBus.Subscribe<ExpeditionChangedSignal>(PlayWaiting);
        _signalBus.Subscribe<MainSceneVisibleSignal>(PlayWaiting);
        _signalBus.Subscribe<CutscenePlayFinishedSignal>(signal => Forget(signal.CutsceneInfo.Name));
    }

    private static string NameOf(string scene) => "Scene_" + scene;

    private void OnEventQuestActivated(EventQuestActivatedSignal signal) => Wait(signal.EventQuestModel.QuestInfo.PreCutsceneName);

    private void OnEventQuestFinished(EventQuestFinishedSignal signal)
    {
        var quest = signal.EventQuestModel.QuestInfo;
        Forget(quest.PreCutsceneName);
        Wait(quest.PostCutsceneName);
    }

    private void Wait(string scene)
    {
        // A quest without a scene has an empty name and gets no badge.
        if (scene == "") return;
        _badgeManager.AddBadge(NameOf(scene));
        PlayWaiting();
    }

    private void Forget(string scene)
    {
        _badgeManager.ClearBadge(NameOf(scene));
        _queued.Remove(scene);
    }

    private void PlayWaiting()
    {
        foreach (var quest in _quests.GetAllQuests()
            .Where(quest => quest.QuestInfo.MapIndex == _mapLoadManager.GetActiveMapIndex()).ToList())
        {
            var scene = quest.IsCompleted
                ? quest.QuestInfo.PostCutsceneName
                : quest.State == QuestState.Activated ? quest.QuestInfo.PreCutsceneName
                : "";
            // Adding to the set must come last: a scene without its badge would otherwise count as
            // queued, and be skipped once the badge is there.
            if (scene != "" && _badgeManager.HasBadge(NameOf(scene)) && _queued.Add(scene))
                _cutscenePlayQueue.EnqueueCutscene(scene, !quest.IsCompleted, quest.QuestInfo);
        }
    }
}
