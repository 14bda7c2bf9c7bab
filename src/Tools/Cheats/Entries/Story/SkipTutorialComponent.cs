using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>Ways past the beginning, for those who have seen it a thousand times: they stand on the first island only.</summary>
public sealed class SkipTutorialComponent : Component
{
    private const int HomeQuest = 14;
    private const int GoatQuest = 35;

    private static readonly List<ExchangeData> Provisions =
    [
        new(ExchangeType.ResourceItem, GoodsIds.Wheat, 4), new(ExchangeType.ResourceItem, GoodsIds.Wood, 8),
        new(ExchangeType.Score, ScoreType.Experience, 80),
    ];

    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly GameParts _parts = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly Container _diContainer = null!;
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    private bool _mainSceneVisible;

    public VelButton SkipTutorialMapButton { get; set; } = null!; // all of these are set by the scene
    public VelButton SkipAllTutorialsButton { get; set; } = null!;
    public VelButton SkipAllTutorialsToGoatButton { get; set; } = null!;
    public VelButton CompleteAllQuestsButton { get; set; } = null!;

    private List<VelButton> Buttons =>
        [SkipTutorialMapButton, SkipAllTutorialsButton, SkipAllTutorialsToGoatButton, CompleteAllQuestsButton];
    private List<StoryQuestInfo> Story => _storyQuestManager.GetCollection().StoryQuests;

    internal static void AddTo(SceneBuilder b, HudController hud)
    {
        var column = b.New<Column>(nameof(SkipTutorialComponent), hud.Transform).Sized(300, 240).At(Align.LowerLeft, 24, 190);
        column.Spacing = 8;
        var skip = column.Object.Add<SkipTutorialComponent>();
        skip.SkipTutorialMapButton = AddButton(b, column, "Skip this island");
        skip.SkipAllTutorialsToGoatButton = AddButton(b, column, "Skip to the goats");
        skip.SkipAllTutorialsButton = AddButton(b, column, "Skip all lessons");
        skip.CompleteAllQuestsButton = AddButton(b, column, "Skip to the last quest");
    }

    protected override void OnStart()
    {
        HideButtons();
        Listen<MainSceneVisibleSignal>(() => _mainSceneVisible = true);
        Listen<ExpeditionChangedSignal>(HideButtons);
        StartRoutine(ShowOnFirstIsland());
    }

    private static VelButton AddButton(SceneBuilder b, Component parent, string text)
    {
        var button = b.Button(parent, ButtonColor.Grey, "=" + text, 300, 52).Named(text);
        button.Face().SetTextSize(22);
        return button;
    }

    private IEnumerator ShowOnFirstIsland()
    {
        if (!_parts.IsPlay) yield break;
        while (!_mainSceneVisible || _mapLoadManager.GetActiveMap() == null) yield return null;
        if (!_cheatManager.CanCheat() || !MapTypeHelper.IsTutorialMap(_mapLoadManager.GetActiveMapIndex())) yield break;
        Offer(SkipTutorialMapButton, HomeQuest, () => _exchangeManagerWrapper.ProcessAtomic(Provisions, LogConstants.CHEAT_APPLY));
        Offer(SkipAllTutorialsToGoatButton, GoatQuest);
        var lastLesson = Story.FindLastIndex(quest => _tutorialManager.IsAnyTutorialStepRelatedToQuestId(quest.QuestId));
        Offer(SkipAllTutorialsButton, Story.ElementAtOrDefault(lastLesson + 1)?.QuestId ?? 0);
        Offer(CompleteAllQuestsButton, StoryLine.EndOf(_storyQuestManager.GetCollection()));
    }

    private void Offer(VelButton button, int quest, Action? afterwards = null)
    {
        if (_storyQuestManager.GetStoryQuestInfo(quest) == null) return;
        button.Object.SetActive(true);
        button.Clicked.Add(() =>
        {
            HideButtons();
            CheatStoryQuest.BeginAt(_diContainer, quest);
            afterwards?.Invoke();
        });
    }

    private void HideButtons()
    {
        foreach (var button in Buttons)
        {
            button.Object.SetActive(false);
            button.Clicked.RemoveAll();
        }
    }
}
