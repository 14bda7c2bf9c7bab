using System.Globalization;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>
/// The panel beside a quest of the list: what it is about, what is to be done, and, but for the islands of events, what it brings. Whoever
/// reads it when the quest is finished, or clicks the quest then, sees it get a seal.
/// </summary>
public sealed class StoryQuestDetailUI : Component, ICoversIsland
{
    private const float OpenSeconds = 0.2f;
    private const float CloseSeconds = 0.1f;

    // The band of the screen, from below, in which the panel stays. If it is too tall, it reaches further down.
    private const float LowestShare = 0.2f;
    private const float HighestShare = 0.84f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly ToldLines _toldLines = null!;

    private IQuestModel? _shownQuestModel;
    private QuestAreaItem? _row;
    private Tweener? _rootTweener;
    private bool _canHide = true;
    private Action? _onQuestFinished;

    public QuestDetailParts Parts { get; set; } = null!; // set by the template

    public RectTransform Extent => this.Rect();

    public bool IsShown() => _shownQuestModel != null;

    /// <summary>All goods are there, or at least something that can be put in.</summary>
    public bool CanBuild => IsShown()
        && (Parts.BuildButton.Object.ActiveInHierarchy || Parts.TaskIngredientItems.Any(item => item.UseButton.Object.ActiveInHierarchy));
    public IQuestModel? GetShownQuest() => _shownQuestModel;

    /// <param name="questModel">What it is about.</param>
    /// <param name="row">The panel opens beside it.</param>
    /// <param name="isCompletedQuest">The quest is done: there is nothing left to do but to rejoice.</param>
    /// <param name="onOpened">It stands still.</param>
    public void Show(IQuestModel questModel, QuestAreaItem row, bool isCompletedQuest, Action? onOpened)
    {
        EndMovement();
        _shownQuestModel = questModel;
        Parts.CanvasGroup.BlocksTouches = true;
        RefreshDetailArea(questModel, isCompletedQuest);
        Object.SetActive(true);
        _row = row;
        Transform.LocalScale = Vector3.One;
        LayoutGroupRefresher.Refresh(this.Rect());
        RefreshContent(row);
        Transform.LocalScale = Vector3.Zero;
        _rootTweener = Transform.ScaleTo(1, OpenSeconds).Eased(Ease.OutBack).Unscaled().On(this).OnComplete(() =>
        {
            _rootTweener = null;
            onOpened?.Invoke();
        });
    }

    /// <summary>Calls back at once if it isn't open, or may not close yet.</summary>
    public void Hide(Action? onHidden = null)
    {
        if (!_canHide || !Object.ActiveSelf)
        {
            if (!Object.ActiveSelf) _shownQuestModel = null;
            onHidden?.Invoke();
            return;
        }

        EndMovement();
        if (_shownQuestModel is not { } quest)
        {
            onHidden?.Invoke(); // it was closing already
            return;
        }

        _shownQuestModel = null;
        Parts.CanvasGroup.BlocksTouches = false;
        _signalBus.Fire(new StoryQuestDetailHideStartedSignal(quest));
        _rootTweener?.Kill(); // the end of that movement may have opened it for this quest
        _rootTweener = Transform.ScaleTo(0, CloseSeconds).Unscaled().On(this).OnComplete(() =>
        {
            _rootTweener = null;
            Object.SetActive(false);
            _signalBus.Fire(new StoryQuestDetailHideEndedSignal(quest));
            onHidden?.Invoke();
        });
    }

    /// <summary>Opens, sets the seal and calls back. Until then it can't be closed.</summary>
    public void ShowCompletedQuestDetail(IQuestModel questModel, QuestAreaItem row, Action onFinished)
    {
        (_canHide, _onQuestFinished) = (false, onFinished);
        Show(questModel, row, isCompletedQuest: true, () =>
        {
            if (!_canHide) Parts.Seal.PlayOnce(QuestDetailClips.Finish, _ => OnCompletedQuestAnimationEnded());
        });
    }

    /// <summary>The player leaves: the seal is set at once.</summary>
    public void ForceCompleteQuestFinishedAnimation()
    {
        if (_canHide) return;
        Parts.Seal.Play(QuestDetailClips.Finished, from: 0);
        OnCompletedQuestAnimationEnded();
    }

    protected override void OnEnable()
    {
        Listen<StoryQuestTaskProgressSignal>(Refill);
        Listen<EventQuestTaskProgressSignal>(Refill);
        Listen<DelayedInventoryUpdatedSignal>(Refill);
    }

    /// <summary>Other quests may still come into the list and move the row.</summary>
    protected override void OnLateUpdate()
    {
        if (IsShown() && _row.IsAlive() && _row!.GetModel() == _shownQuestModel) RefreshContent(_row);
    }

    private void OnCompletedQuestAnimationEnded()
    {
        if (_canHide) return;
        var onFinished = _onQuestFinished;
        (_canHide, _onQuestFinished) = (true, null);
        onFinished?.Invoke();
    }

    /// <summary>What waited for the movement goes on first.</summary>
    private void EndMovement() => _rootTweener?.Complete();

    private void RefreshDetailArea(IQuestModel quest, bool isCompleted)
    {
        var info = quest.GetQuestInfo();
        Parts.TitleText.Text = _localizationManager.GetLocalizedString(info.TranslationKey);
        var story = _localizationManager.FindLocalizedString(info.GetStoryKey());
        Parts.StoryText.Text = story ?? "";
        Parts.StoryText.Object.SetActive(story != null);
        var told = _toldLines.FindFor(info);
        Show(Parts.ToldButton, told.Count > 0, () =>
            _popupManager.Show(new ToldPopupData(told, _toldLines.FindEarlier(info), _toldLines.FindLater(info))));
        var requirement = _requirementFinder.Find(quest, isCompleted);
        Parts.TaskItemsArea.Init(requirement is null or { HasTasks: true } ? quest : null, LeadTo);
        ShowRequirement(requirement);
        ShowRewards(info.Rewards);
        Parts.Seal.Play(QuestDetailClips.Unsealed, from: 0);
    }

    private void ShowRequirement(QuestRequirement? requirement)
    {
        Parts.StageArea.SetActive(requirement != null);
        if (requirement == null) return;
        for (var i = 0; i < Parts.TaskIngredientItems.Count; i++)
        {
            var isUsed = i < requirement.Ingredients.Count;
            Parts.TaskIngredientItems[i].Object.SetActive(isUsed);
            if (!isUsed) continue;
            Parts.TaskIngredientItems[i].Init(requirement, requirement.Ingredients[i], part => LeadTo(requirement, part), Refill);
        }

        var price = requirement.Coins == 0
            ? ""
            : "\n" + _localizationManager.GetLocalizedString(
                "hud.quest.upgrade.price", "amount", requirement.Coins.ToString(CultureInfo.InvariantCulture));
        Parts.StageText.Text = requirement.Stage + price;
        // The quest is often called like its building. The magnifier hangs on that line.
        var isNews = requirement.Stage is { } stage
            && (price != "" || !Parts.TitleText.Text.Contains(stage, StringComparison.CurrentCultureIgnoreCase));
        Parts.StageText.Object.SetActive(isNews || (requirement.Stage != null && !requirement.CanBuild));
        var face = Parts.BuildButton.Face();
        var isOpen = FindOpenBuilding(requirement) != null;
        face.Label.Text =
            _localizationManager.GetLocalizedString(isOpen ? "verb.lookat" : IsHere(requirement) ? "hud.quest.clearway" : "verb.showway");
        Show(Parts.BuildButton, requirement.CanBuild, () => Build(requirement));
        Show(Parts.HintButton, !requirement.CanBuild && !requirement.IsCompleted, LeadToBuilding);
    }

    private static void Show(VelButton button, bool isShown, Action onClick)
    {
        button.Object.SetActive(isShown);
        button.Clicked.Replace(onClick);
    }

    /// <summary>Opens the building, a workshop at once with its next step. One that is out of reach is shown.</summary>
    private void Build(QuestRequirement requirement)
    {
        if (FindOpenBuilding(requirement) is not { } building)
        {
            LeadToBuilding();
            return;
        }

        if (requirement.Controller is IUpgradeableBuildingManager workshops)
            _popupManager.Show(new BuildingUpgradePopupData(building, workshops, null, -1));
        else _signalBus.Fire(new MapItemTouchSuccessSignal(building));
        Hide();
    }

    /// <summary>None on another island, under the fog, or while nobody gets there.</summary>
    private MapItem? FindOpenBuilding(QuestRequirement requirement)
    {
        var items = IsHere(requirement) ? _mapLoadManager.GetActiveMap()?.MapItemsController : null;
        return items?.Find(requirement.Building!) is { } building
            && BuildingMapItemBehaviour.CanBeOpened(building) ? building : null;
    }

    private bool IsHere(QuestRequirement requirement) => requirement.Building?.MapIndex == _mapLoadManager.GetActiveMapIndex();

    private void LeadToBuilding() => LeadTo(_shownQuestModel!.GetTaskModels()[0]);

    private void Refill()
    {
        if (_shownQuestModel is not { } quest) return;
        if (!quest.AreAllProgressesComplete()) RefreshDetailArea(quest, isCompleted: false);
        else if (Parts.TaskItemsArea.TaskItems[0].Object.ActiveSelf)
            Parts.TaskItemsArea.Init(quest, LeadTo); // the last tick: what a building asked for is gone by now
    }

    private void ShowRewards(List<ExchangeData> rewards)
    {
        // The quests on islands of events pay like all others. It is meant that the panel says nothing of it there.
        var isOn = _remoteConfig.GetBool("quest_rewards_ui_enabled", false)
            && !MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex());
        Parts.RewardsArea.Object.SetActive(Parts.RewardsArea.Init(rewards) && isOn);
    }

    private void LeadTo(QuestTaskModel task)
    {
        _storyQuestManager.ShowHint(task);
        Hide();
    }

    /// <summary>From there on to whatever else the building lacks.</summary>
    private void LeadTo(QuestRequirement requirement, ExchangeData ingredient)
    {
        var chain = requirement.Building is { } building
            ? requirement.Controller.GetPartialProgressModel(building)?.GetHintChain(ingredient.SubType, building)
            : null;
        if (_coinShortage.MustEarn(ingredient)) _coinShortage.ShowWay(ingredient.Value);
        else if (ingredient.Type == ExchangeType.Score) _taskHintHelper.ShowScoreItem(ingredient.SubType);
        else _taskHintHelper.ShowResourceItem(ingredient.SubType, chain: chain);
        Hide();
    }

    /// <summary>Its tail points at the row; the panel itself moves up or down where the screen ends.</summary>
    private void RefreshContent(QuestAreaItem row)
    {
        var area = (RectTransform)Transform.Parent!;
        var beside = area.ToLocal(row.QuestImage.Transform.Position).Y;
        var (screen, half) = (area.Rect.Height, this.Rect().Rect.Height / 2);
        var (lowest, highest) = (area.Rect.Y + (screen * LowestShare) + half, area.Rect.Y + (screen * HighestShare) - half);
        var middle = lowest > highest ? MathF.Max(highest, area.Rect.Y + half) : Math.Clamp(beside, lowest, highest);
        Transform.LocalPosition = Transform.LocalPosition with { Y = middle };
        Parts.Tail.Transform.LocalPosition =
            Parts.Tail.Transform.LocalPosition with { Y = Math.Clamp(beside - middle, -half + 50, half - 50) };
    }
}
