using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// Plays what people say on the islands. The first words wait for the player, who may sail there days after the island has come into
/// sight, and start the game many times in between.
/// </summary>
public sealed class EventScenes : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly CutscenePlayQueue _cutscenePlayQueue = null!;

    public void Initialize()
    {
        _signalBus.Subscribe<EventQuestActivatedSignal>(OnQuestActivated);
        _signalBus.Subscribe<EventQuestFinishedSignal>(OnQuestFinished);
        _signalBus.Subscribe<ExpeditionChangedSignal>(PlayWaiting);
        _signalBus.Subscribe<MainSceneVisibleSignal>(PlayWaiting);
    }

    private static string NameOf(EventQuestInfo quest) => "Scene_" + quest.PreCutsceneName;

    private void OnQuestActivated(EventQuestActivatedSignal signal)
    {
        var quest = signal.EventQuestModel.QuestInfo;
        if (quest.PreCutsceneName == "") return;
        _badgeManager.AddBadge(NameOf(quest));
        PlayWaiting();
    }

    private void OnQuestFinished(EventQuestFinishedSignal signal)
    {
        var quest = signal.EventQuestModel.QuestInfo;
        if (quest.PreCutsceneName != "") _badgeManager.ClearBadge(NameOf(quest));
        if (quest.PostCutsceneName != "") _cutscenePlayQueue.EnqueueCutscene(quest.PostCutsceneName, false, quest);
    }

    private void PlayWaiting()
    {
        foreach (var quest in _quests.GetAllQuests().Where(quest => quest.State == QuestState.Activated).Select(quest => quest.QuestInfo).ToList())
        {
            if (quest.PreCutsceneName == "" || quest.MapIndex != _mapLoadManager.GetActiveMapIndex() || !_badgeManager.HasBadge(NameOf(quest))) continue;
            _badgeManager.ClearBadge(NameOf(quest));
            _cutscenePlayQueue.EnqueueCutscene(quest.PreCutsceneName, true, quest);
        }
    }
}
