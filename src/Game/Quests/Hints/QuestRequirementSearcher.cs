using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Follows the story back from a quest to the one that can be played now, and leads there.</summary>
public sealed class QuestRequirementSearcher : IQuestRequirementSearcher
{
    private const float SecondsBetweenLooks = 0.5f;
    private const int MostLooks = 30;
    private const string NeedsLevel = "top.tooltip.unlocklevel";
    private const string Later = "tooltip.completecurrentquest.later";

    /// <summary>Before the name of a thing: what it still lacks, in its own words. Few things have them.</summary>
    private const string Lacks = "tooltip.lacks.";

    /// <summary>The shorter reason: after such words, or for whoever asks only for the way.</summary>
    private const string Brief = ".brief";

    /// <summary>The same, but only said while the story is still far from there.</summary>
    private const string LacksLong = "tooltip.later.";

    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly QuestLists _questLists = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    private readonly SecondClick _secondClick = new();
    private MapItemDefinition? _touchedLast;
    private bool _isAskedAgain;

    /// <summary>Leads to the quest for which the player has asked last.</summary>
    private Routine? _leading;

    /// <summary>Names the quest that holds these items back, and the building that it will open.</summary>
    public void ShowQuestHint(MapItemSearchResult found)
    {
        if (found.QuestBoundedItems.Find(item => _metaManager.GetQuestHolds(item).Count > 0) is { } item) // one sentence at a time
            Hint(_metaManager.GetQuestHolds(item), item.MapIndex, FindInfo(item)?.TranslationKey);
    }

    public void HintQuestOf(MapItemDefinition item)
    {
        if (_metaManager.GetQuestHolds(item) is { Count: > 0 } holds)
            Hint(holds, item.MapIndex, building: null, item);
    }

    public void AnswerTouch(MapItemDefinition item)
    {
        if (item != _touchedLast || !_secondClick.IsDue) // else they hear the same as with the click before
        {
            (_isAskedAgain, _touchedLast) = (item == _touchedLast, item);
            _secondClick.Await();
        }

        if (_isAskedAgain) HintQuestOf(item);
        else if (FindOwnWords(item) is { } words) SayBeside(item, words);
        else TrySayWhatLacks(item);
    }

    public bool TrySayWhatLacks(MapItemDefinition item)
    {
        if (_metaManager.GetQuestHolds(item) is not { Count: > 0 } holds) return false;
        var isMapEvent = MapTypeHelper.IsEventMap(item.MapIndex);
        if (SearchQuestRequirement(holds[0].Quest, isMapEvent) is { } open)
            Say(holds, open, isMapEvent, building: null, item);
        return true;
    }

    public void SayNotYet(MapItemDefinition item, string key, params string[] replacements)
    {
        SayBeside(item, AfterOwnWords(item, _localizationManager.GetLocalizedString(key, replacements)));
    }

    public void SayLevel(MapItemDefinition item, int level)
    {
        if (level == IQuestRequirementSearcher.NotReleasedLevel) _tooltip.AnimateShow(IQuestRequirementSearcher.ComingSoon);
        else SayNotYet(item, NeedsLevel, "level", level.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Leads to a quest of this island that gives the thing. False: none does, or no more.</summary>
    public bool TryHintRewardingQuest(int type, int subType)
    {
        if (_mapLoadManager.GetActiveMap()?.MapDefinitions is not { } map) return false;
        var quest = map.RewardTypesOfQuests.GetValueOrDefault(subType)?.Find(quest =>
            !_storyQuestManager.IsFinished(quest.QuestId)
                && quest.Rewards.Exists(reward => reward.Type == type && reward.SubType == subType));
        if (quest == null) return false;
        Hint([new(quest.QuestId, WaitsForEnd: true)], map.Index, building: null);
        return true;
    }

    public void HintPreviousQuest(int questId, string mapIndex, MapItemDefinition? touched = null) =>
        Hint([new(questId, WaitsForEnd: false)], mapIndex, building: null, touched);

    /// <summary>To an open quest, also to one that is yet to come into the list. First home, if the player can't see it here.</summary>
    public void Lead(StoryQuestInfo quest)
    {
        var isHere = _mapLoadManager.GetActiveMapIndex() is { } here && (here == quest.MapIndex || MapTypeHelper.IsBaseMap(here));
        // On an event's island the list of the great story is put away with all its rows.
        var isListed = _questLists.Shows(quest.QuestId)
            && _stories.OpenHere.Any(listed => listed.GetQuestInfo().QuestId == quest.QuestId);
        _leading?.Stop();
        _leading = Routine.Start(isHere || isListed ? LeadWhenFree(quest) : LeadHome(quest));
    }

    public int? SearchQuestRequirement(int questID, bool isMapEvent)
    {
        var seen = new HashSet<int>();
        while (seen.Add(questID))
        {
            if (_storyQuestManager.IsActive(questID) || (isMapEvent && _mapEventManager.IsQuestInActivatedState(questID))) return questID;
            if (InfoOf(questID, isMapEvent) is not { RequiredLevel: not IQuestRequirementSearcher.NotReleasedLevel } info)
            {
                _tooltip.AnimateShow(IQuestRequirementSearcher.ComingSoon);
                return null;
            }

            var before = info.RequiredQuestIds.Where(id => id != questID && !IsFinished(id, isMapEvent)).ToList();
            if (before.Count > 0)
            {
                questID = before[0];
                continue;
            }

            if (_levelManager.GetLevel() < info.RequiredLevel)
                _tooltip.AnimateShow(NeedsLevel, ["level", info.RequiredLevel.ToString(CultureInfo.InvariantCulture)]);
            else _tooltip.AnimateShow("top.tooltip.questrequired");
            return null;
        }

        return null; // quests that wait for each other; the content check finds them
    }

    /// <summary>The post of the trees shares its subtype with that of the garden beds.</summary>
    private LevelUnlockableBuildingInfo? FindInfo(MapItemDefinition building) => building.ItemType == MapItemType.TreeFarmPost
        ? _buildingInfoManager.GetTreeFarmPostInfo(building.ItemSubType)
        : _buildingInfoManager.GetLevelUnlockableBuildingInfo(building.ItemSubType);

    private StoryQuestInfo? InfoOf(int questId, bool isMapEvent) =>
        isMapEvent ? _mapEventManager.GetEventQuestInfo(questId) : _storyQuestManager.GetStoryQuestInfo(questId);

    private bool IsFinished(int questId, bool isMapEvent) =>
        isMapEvent ? _mapEventManager.IsQuestCompleted(questId) : _storyQuestManager.IsFinished(questId);

    /// <summary>Nothing else stands between the quest that can be played now and what waits for the other one.</summary>
    private bool OpensAfter(int open, QuestHold hold, bool isMapEvent) => open == hold.Quest
        || (!hold.WaitsForEnd && InfoOf(hold.Quest, isMapEvent) is { } info && _levelManager.GetLevel() >= info.RequiredLevel
            && info.RequiredQuestIds.TrueForAll(id => id == open || IsFinished(id, isMapEvent)));

    /// <param name="holds">What is waited for: all of it.</param>
    /// <param name="mapIndex">Where that is.</param>
    /// <param name="building">What is to be had then.</param>
    /// <param name="item">What the player wants to have.</param>
    private void Hint(List<QuestHold> holds, string mapIndex, string? building, MapItemDefinition? item = null)
    {
        var isMapEvent = MapTypeHelper.IsEventMap(mapIndex);
        if (SearchQuestRequirement(holds[0].Quest, isMapEvent) is not { } open) return;
        Say(holds, open, isMapEvent, building, item);
        if (InfoOf(open, isMapEvent) is { } quest) Lead(quest);
    }

    private void Say(List<QuestHold> holds, int open, bool isMapEvent, string? building, MapItemDefinition? item)
    {
        var name = InfoOf(open, isMapEvent) is { } info ? _localizationManager.GetLocalizedString(info.TranslationKey) : "";
        var (next, later) = item is null && building == null // who clicks into the fog asks for no thing, but for the way
            ? (HintRemarks.Leads, Later + Brief)
            : ("tooltip.completecurrentquest", Later);
        var key = holds.TrueForAll(hold => OpensAfter(open, hold, isMapEvent)) ? next : later;
        var laterKey = LacksLong + item?.ItemSubType;
        if (FindOwnWords(item) != null) key += Brief;
        else if (key == Later && _localizationManager.FindLocalizedString(laterKey) != null) key = laterKey;
        SayBeside(item, building == null ? AfterOwnWords(item, _localizationManager.GetLocalizedString(key, ["questName", name]))
            : _localizationManager.GetLocalizedString(key + ".building", ["building", building, "questName", name]));
    }

    /// <summary>Animals say themselves when they will come.</summary>
    private string AfterOwnWords(MapItemDefinition? item, string reason)
    {
        if (FindOwnWords(item) is not { } ownWords) return reason;
        return item!.ItemType.IsEncounter() ? ownWords : $"{ownWords}\n{reason}";
    }

    private string? FindOwnWords(MapItemDefinition? item) => _localizationManager.FindLocalizedString(Lacks + item?.ItemSubType);

    /// <summary>At the foot of the item, or at the usual place while that isn't to be seen.</summary>
    private void SayBeside(MapItemDefinition? item, string text)
    {
        if (item != null && item.MapIndex == _mapLoadManager.GetActiveMapIndex()
            && new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(FootOf(item).Position))
            _tooltip.ShowAt(() => FootOf(item), text, isBelow: true);
        else _tooltip.Say(text);
    }

    private Rect FootOf(MapItemDefinition item) => _cameraController.GetCamera().FootOf(item);

    private IEnumerator LeadHome(StoryQuestInfo quest)
    {
        _guideManager.ResetGuide();
        _guideManager.AddExpeditionGuide(MapTypeHelper.BaseMapIndex, indicateExpeditionArea: false);
        yield return Wait.NextFrame;
        LeadTo(quest);
    }

    /// <summary>
    /// The quest may be yet to come into the list, while the one before it is celebrated. And a scene ends all guides: whoever asks just
    /// before one sees at once where to go, and is led there when it is over. Whoever has found something else by then isn't led away.
    /// </summary>
    private IEnumerator LeadWhenFree(StoryQuestInfo quest)
    {
        yield return Wait.NextFrame; // the touch that asks for a hint ends the guide before, and would take a new one along
        if (!IsLedTo(quest)) _guideManager.ResetGuide(); // nobody may have touched anything, and the new one would wait for its end
        var (looks, wasShown) = (0, false);
        while (!_cutscenePlayQueue.IsIdle || !_questLists.Shows(quest.QuestId))
        {
            if (_cutscenePlayQueue.IsIdle && ++looks > MostLooks) yield break;
            if (!wasShown && !_cutscenePlayQueue.IsPlaying() && _questLists.Shows(quest.QuestId))
            {
                wasShown = true;
                LeadTo(quest);
                while (IsLedTo(quest)) yield return Wait.NextFrame;
                if (!_cutscenePlayQueue.IsPlaying()) yield break; // they have been there, or want something else
            }

            yield return Wait.Seconds(SecondsBetweenLooks);
            if (!_stories.IsOpen(quest) || IsLedElsewhere(quest)) yield break;
        }

        LeadTo(quest);
    }

    private bool IsLedElsewhere(StoryQuestInfo quest) =>
        _guideManager.IsAnyContinuousGuideActive() || (_guideManager.IsAnyGuideActive() && !IsLedTo(quest));

    private bool IsLedTo(StoryQuestInfo quest) => _guideManager.IsQuestGuideActive(quest.QuestId);

    private void LeadTo(StoryQuestInfo quest)
    {
        if (IsLedTo(quest)) return; // or the arrow would come back once they have followed it
        if (quest is EventQuestInfo) _guideManager.AddEventQuestGuide(quest.QuestId);
        else _guideManager.AddStoryQuestGuide(quest.QuestId);
    }
}
