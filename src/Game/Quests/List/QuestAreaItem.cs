using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// A quest in the list: its picture in a wooden ring, its name and how far it is. Of several tasks, picture and figures show the one that
/// comes next.
/// </summary>
public sealed class QuestAreaItem : Component
{
    public const string QuestBundle = DynamicSpriteBundleNames.QUEST_THUMBNAILS_BUNDLENAME;

    /// <summary>From the end of the row, in its heights.</summary>
    private const float PlaceOfRewards = 0.95f;
    private const string MapBundle = DynamicSpriteBundleNames.MAP_HUD_ICONS;
    internal const string THUMBNAIL_NAME_PREFIX = "ThumbnailQuest_";
    private const float ProgressSeconds = 0.4f;

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly QuestRewardFlight _rewardFlight = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private IQuestModel _questModel = null!; // both are set by Init
    private Action<IQuestModel, QuestAreaItem> _onClick = null!;
    private (IQuestModel? Quest, QuestTaskModel? Step) _pictured;
    private float _shownShare;
    private bool _newAnimationWithFlares = true;
    private string? _playing;

    public QuestRowParts Parts { get; set; } = null!; // set by the template
    public VelButton Button => Parts.Button;
    public Image QuestImage => Parts.QuestImage;

    /// <summary>What its tasks are about, if that stands on a map.</summary>
    public List<MapItemDefinition> MapItemDefinitions { get; } = [];

    /// <summary>False for a quest of another island, where a setting hides those while the player is away from home.</summary>
    public bool IsVisible { get; private set; } = true;

    public IQuestModel GetModel() => _questModel;

    /// <param name="questModel">The quest.</param>
    /// <param name="onClick">Called when the row is tapped.</param>
    public void Init(IQuestModel questModel, Action<IQuestModel, QuestAreaItem> onClick)
    {
        (_questModel, _onClick, _playing) = (questModel, onClick, null);
        ShowName();
        SetMapIcon(questModel);
        Button.Clicked.Replace(new SecondClick().LeftOutOf(OnClick));
        Button.Interactable = true;
        Hold(false);
        ShowRibbon(false);
        MapItemDefinitions.Clear();
        MapItemDefinitions.AddRange(questModel.GetTaskModels().SelectMany(task => HandlerOf(task)?.GetMapItemDefinitions(task) ?? []));
        _newAnimationWithFlares = _remoteConfig.GetBool("quest_animation_new_flare", true);
        ShowProgress(QuestTally.Of(questModel).Share);
        Refresh();
    }

    public void Refresh()
    {
        var (quest, isComplete) = (_questModel.GetQuestInfo(), _questModel.AreAllProgressesComplete());
        Parts.NewQuestBadge.Object.SetActive(!isComplete && _badgeManager.HasBadge(QuestBadges.Of(quest.QuestId)));
        Parts.CompleteIcon.Object.SetActive(isComplete);
        var isElsewhere = _mapLoadManager.GetActiveMapIndex() is { } map && quest.MapIndex != map;
        Parts.MapIcon.Object.SetActive(isElsewhere);
        ShowStep();
        var tally = QuestTally.Of(_questModel);
        Parts.Bar.Label.Text = tally.Text;
        AnimateProgressTo(tally.Share);
        SetVisible(isComplete || !HideBaseQuestsAtExpedition || !isElsewhere || _mapLoadManager.IsActiveMapBase());
    }

    /// <summary>It has something to show, wherever the player is.</summary>
    public void EnableHiddenQuestArea() => SetVisible(true);

    /// <summary>Out of sight until its entrance, but in its place.</summary>
    public void HideUntilEntrance() => Parts.CanvasGroup.Alpha = 0;

    public void AnimateNew(Action callback)
    {
        Parts.CanvasGroup.Alpha = 1;
        if (_playing == QuestRowClips.Finish) return;
        Play(_newAnimationWithFlares ? QuestRowClips.New : QuestRowClips.NewNoFlare, callback);
    }

    public void AnimateProgress()
    {
        if (Button.Interactable && _playing == null) Parts.Animator.Play(QuestRowClips.Progress, from: 0);
    }

    /// <summary>Calls for the player: something lies ready for a task.</summary>
    /// <param name="onReady">Called right before.</param>
    public void AnimateReady(Action onReady)
    {
        if (!Button.Interactable || _playing != null) return;
        onReady();
        Play(QuestRowClips.Ready, null);
        Button.Interactable = true; // it calls for a tap
    }

    /// <summary>Celebrates and goes; the rewards fly from here meanwhile.</summary>
    /// <param name="quest">It is finished.</param>
    /// <param name="onEnd">It is out of sight.</param>
    /// <param name="onRewardArrived">Called for each reward that flies; once if none does.</param>
    /// <param name="withRibbon">Nothing else has told the player yet that the quest is done.</param>
    public void AnimateFinish(IQuestModel quest, Action onEnd, Action onRewardArrived, bool withRibbon)
    {
        if (quest.GetQuestInfo().Rewards.Count == 0)
        {
            onEnd();
            onRewardArrived();
            return;
        }
        ShowRibbon(withRibbon);
        Parts.NewQuestBadge.Object.SetActive(false);
        _soundManager.PlaySoundIfExists("questComplete");
        Play(QuestRowClips.Finish, onEnd);
        Button.Interactable = withRibbon; // a click brings its panel, except during a lesson
        var card = UIUtils.GetWorldRect(Button.RectTransform);
        _rewardFlight.Start(
            quest, QuestImage.Transform.Position, new(card.XMax + (card.Height * PlaceOfRewards), card.Center.Y, 0), onRewardArrived);
    }

    /// <summary>The player has seen its panel.</summary>
    public void TakeStar()
    {
        _badgeManager.ClearBadge(QuestBadges.Of(_questModel.GetQuestInfo().QuestId));
        Parts.NewQuestBadge.Object.SetActive(false);
    }

    /// <summary>It stands still in the midst of its celebration, or goes on with it.</summary>
    public void Hold(bool isHeld) => Parts.Animator.Speed = isHeld ? 0 : 1;

    /// <summary>It is as wide as the words, which would peep out behind it.</summary>
    private void ShowRibbon(bool isShown)
    {
        Parts.FinishRibbon.Object.SetActive(isShown);
        foreach (var covered in (SceneObject[])[Parts.Title.Object, Parts.Bar.Track.Object]) covered.SetActive(!isShown);
    }

    protected override void OnStart() => Listen<LanguageChangedSignal>(ShowName);

    private bool HideBaseQuestsAtExpedition => _remoteConfig.GetBool("expedition_hide_base_quests", false);

    private ITaskHandler? HandlerOf(QuestTaskModel task) => _taskHandlersManager.GetTaskHandler(task.TaskInfo.Type);

    private void Play(string state, Action? onEnd)
    {
        (_playing, Button.Interactable) = (state, false);
        var quest = _questModel;
        Parts.Animator.PlayOnce(state, _ =>
        {
            if (_questModel == quest)
            {
                if (_playing != state) return;
                (_playing, Button.Interactable) = (null, true);
            }

            onEnd?.Invoke(); // also if the row is another quest's by now: somebody waits for the end
        });
    }

    private void ShowName() => Parts.Title.Text = _localizationManager.GetLocalizedString(_questModel.GetQuestInfo().TranslationKey);

    private void ShowStep()
    {
        var step = _questModel.GetTaskModels().Count > 1 ? _questModel.GetFirstUnfinishedTaskModel() : null;
        if (step == null && _pictured.Step != null && _pictured.Quest == _questModel) return; // the last one is what was just done
        if (_pictured == (_questModel, step)) return;
        _pictured = (_questModel, step);
        if (step == null) SetQuestPicture(_questModel.GetQuestInfo());
        else HandlerOf(step)?.SetThumbnailSprite(QuestImage, step);
    }

    private void OnClick()
    {
        TakeStar();
        _onClick(_questModel, this);
    }

    private void SetQuestPicture(BaseQuestInfo quest)
    {
        var questModel = _questModel;
        _thumbnailProvider.SetSprite(QuestImage, QuestBundle, quest.ThumbnailName, isFound =>
        {
            // What the first task is about says enough. The row may have become another quest's meanwhile.
            if (!isFound && _pictured == (questModel, null) && questModel.GetTaskModels() is [var task, ..])
                HandlerOf(task)?.SetThumbnailSprite(QuestImage, task);
        });
    }

    private void SetMapIcon(IQuestModel questModel)
    {
        if (questModel is EventQuestModel) _thumbnailProvider.SetEventIsland(Parts.MapIcon, _mapEventManager.GetCurrentEventTokenName());
        else _thumbnailProvider.SetSprite(Parts.MapIcon, MapBundle, THUMBNAIL_NAME_PREFIX + questModel.GetQuestInfo().MapIndex);
    }

    private void SetVisible(bool isVisible)
    {
        IsVisible = isVisible;
        Parts.Place.Ignore = !isVisible;
        (Parts.CanvasGroup.Alpha, Parts.CanvasGroup.BlocksTouches) = (isVisible ? 1 : 0, isVisible);
    }

    private void AnimateProgressTo(float share)
    {
        Tween.Kill(this); // or it would go on to where it was sent before
        if (share == _shownShare) return;
        Tween.Value(_shownShare, share, ProgressSeconds, ShowProgress).On(this);
    }

    private void ShowProgress(float share)
    {
        _shownShare = share;
        Parts.Bar.Show(share);
    }
}
