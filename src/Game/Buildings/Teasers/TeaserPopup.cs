using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Teasers;

/// <summary>
/// Says that there will be more to do here, and what comes first. Whoever has played the whole story so far hears that, and where there is
/// something to do until it goes on.
/// </summary>
public sealed class TeaserPopup : BrcBasePopup
{
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private MapInfo? _openIsland;

    public Label InfoText { get; set; } = null!; // this and the following: set by the template
    public Label MeanwhileText { get; set; } = null!;
    public VelButton GreenButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        if (_openIsland == null) return;
        _guideManager.ResetGuide();
        _guideManager.AddExpeditionGuide(_openIsland.TemplateName, indicateExpeditionArea: true);
    }

    protected override void OnStart()
    {
        AcceptButton = GreenButton;
        GreenButton.Clicked.Add(() => PopupManager.Hide(this));
        var next = _storyAhead.Open.FirstOrDefault();
        this.Frame().Title.Text = Text(next == null ? "teaser.told.title" : "teaser.title");
        InfoText.Text = next == null ? Text("teaser.told.text") : Text("teaser.text", "questName", Text(next.TranslationKey));
        MeanwhileText.Object.SetActive(next == null);
        if (next == null) ShowMeanwhile();
    }

    private void ShowMeanwhile()
    {
        _openIsland = _mapInfoManager.GetAllMapInfos().Where(IsOpen).MaxBy(info => info.Order);
        var errand = _storyQuestManager.GetActiveQuests().Find(quest => _storyQuestManager.DoesQuestModelHaveTaskType(quest, TaskType.CompleteMergeOrder));
        var meanwhile = new List<string>();
        if (_openIsland != null) meanwhile.Add(Text("teaser.told.island", "island", Text(_openIsland.TranslationKey)));
        if (errand != null) meanwhile.Add(Text("teaser.told.table", "questName", Text(errand.QuestInfo.TranslationKey)));
        if (_goldPassManager.IsEventActive()) meanwhile.Add(Text("teaser.told.season"));
        MeanwhileText.Text = string.Join('\n', meanwhile);
        Confetti.Play();
    }

    private bool IsOpen(MapInfo info) => MapTypeHelper.GetMapType(info.TemplateName) == MapType.Expedition
        && _expeditionManager.GetExpeditionState(info.TemplateName) is ExpeditionState.Activated or ExpeditionState.Playing;

    private string Text(string key, params string[] replacements) => _localizationManager.GetLocalizedString(key, replacements);
}
