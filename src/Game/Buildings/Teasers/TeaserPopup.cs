/*
 * Fills a popup in one of two ways, chosen in OnStart by whether the story ahead is over. If not,
 * it names the next quest, if there is one. If so, ShowMeanwhile gathers up to three suggestions
 * and starts the confetti. The island found there stays in _openIsland until OnClose, which then
 * guides the player to it.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Teasers;

/// <summary>
/// Says that there will be more to do here. Nobody has drawn it yet, so no quest leads there: what it names is where there is something to
/// do meanwhile. Whoever has played the whole story so far hears that too.
/// </summary>
public sealed class TeaserPopup : BrcBasePopup
{
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// Stays null while the story goes on or when no island has more to do; OnClose then leaves the
    /// guides as they are.
    /// </summary>
    private MapInfo? _openIsland;

    public Label InfoText { get; set; } = null!; // this and the following: set by the template
    public Label MeanwhileText { get; set; } = null!;
    public VelButton GreenButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        if (_openIsland == null || IsDestroying) return;
        // The old guides are cleared first; clearing afterwards could take the new one away too.
        _guideManager.ResetGuide();
        _guideManager.AddExpeditionGuide(_openIsland.TemplateName, indicateExpeditionArea: true);
    }

    protected override void OnStart()
    {
        AcceptButton = GreenButton;
        GreenButton.Clicked.Add(() => PopupManager.Hide(this));
        var next = _storyAhead.Next;
        var isTold = _storyAhead.IsOver;
        this.Frame().Title.Text = Text(isTold ? "teaser.told.title" : "teaser.title");
        InfoText.Text = Text(isTold ? "teaser.told.text" : "teaser.text");
        if (isTold) ShowMeanwhile();
        else MeanwhileText.Text = next == null ? "" : Text("teaser.quest", "questName", Text(next.TranslationKey));
        // Must come after both branches, as either may leave the text empty: no next quest, or no
        // suggestion at all. An empty label is switched off.
        MeanwhileText.Object.SetActive(MeanwhileText.Text.Length > 0);
    }

    private void ShowMeanwhile()
    {
        // The open island with the highest Order wins: of 3 and 7 it is 7. MaxBy gives null when
        // none passes HasMore.
        _openIsland = _mapInfoManager.GetAllMapInfos().Where(HasMore).MaxBy(info => info.Order);
        var meanwhile = new List<string>();
        if (_openIsland != null) meanwhile.Add(Text("teaser.told.island", "island", Text(_openIsland.TranslationKey)));
        if (_storyQuestManager.HasAnyActiveQuestHaveTaskType(TaskType.CompleteMergeOrder, out var errand))
            meanwhile.Add(Text("teaser.told.table", "questName", Text(errand!.TranslationKey)));
        if (_goldPassManager.IsEventActive()) meanwhile.Add(Text("teaser.told.season"));
        // Only what applies gets a line: an island and an active season without an errand make
        // two. With nothing to suggest the text is empty, and the confetti plays all the same.
        MeanwhileText.Text = string.Join('\n', meanwhile);
        Confetti.Play();
    }

    /// <summary>
    /// Other maps are ruled out before their expedition state is asked for. An activated island
    /// counts at once, while one being played or completed counts only as long as side quests are
    /// left there. So a completed island with an open side quest is still suggested.
    /// </summary>
    private bool HasMore(MapInfo info) => MapTypeHelper.IsExpeditionMap(info.TemplateName)
        && _expeditionManager.GetExpeditionState(info.TemplateName) switch
        {
            ExpeditionState.Activated => true,
            ExpeditionState.Playing or ExpeditionState.Completed => !_mapSideQuestManager.IsMapSideQuestsCompleted(info.TemplateName),
            _ => false,
        };

    /// <summary>
    /// Replacements come in pairs, the placeholder's name and then its value, as in "questName"
    /// followed by the translated name.
    /// </summary>
    private string Text(string key, params string[] replacements) => _localizationManager.GetLocalizedString(key, replacements);
}
