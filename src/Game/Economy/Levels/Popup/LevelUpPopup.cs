using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// A line below the star of the level: what a new one brings, which is paid however the line ends, and then one after the other what it
/// opens. There it covers nothing that the player works with, and clicks go through it. Whoever wants to read it again clicks the star.
/// </summary>
public sealed class LevelUpPopup : GamePopup<LevelUpPopupData>
{
    public const float Width = 352;
    public const float Height = 52;

    /// <summary>Beside the words.</summary>
    private const float RoomForRewards = 200;
    private const float SecondsForRewards = 6;
    private const float SecondsForNews = 4;

    /// <summary>Until the last reward has left. They fan out over the line, so it is away meanwhile.</summary>
    private const float SecondsForFlight = 1.5f;
    private const float FadeSeconds = 0.15f;

    /// <summary>The star tells the rest.</summary>
    private const int MostNews = 3;

    /// <summary>Once in so many levels it rains confetti.</summary>
    private const int LevelsToFeast = 10;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly LevelOpenings _openings = null!;
    [Inject(Optional = true)] private readonly ITeacher? _teacher = null;
    [Inject(Optional = true)] private readonly ExperienceArea? _star = null;

    private readonly List<LevelUpRewardItem> _rewardItems = [];
    private readonly Queue<Action<LevelUpUnlockedItem>> _news = [];
    private float _secondsLeft = SecondsForRewards;
    private Action<LevelUpUnlockedItem>? _told;
    private bool _isPaid;
    private bool _isLeaving;

    // Set by the template.
    public CanvasGroup Line { get; set; } = null!;
    public Label LevelText { get; set; } = null!;
    public RectTransform RewardItemRoot { get; set; } = null!;
    public Template<LevelUpRewardItem> RewardItemTemplate { get; set; } = null!;
    public LevelUpUnlockedItem News { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;
    public ParticleEmitter Shower { get; set; } = null!;

    public override bool StandsAside => true;
    public override bool IsBlockerVisible => false;

    /// <summary>The star isn't to be seen, or lies behind a window, or somebody speaks there, or it says itself how much is missing.</summary>
    private bool IsOutOfSight => _teacher?.IsShown == true || _star?.HasNews == true
        || PopupManager.IsAnyPopupOpen() || _hudController.IsHudAreaHidden(HudAreaType.Level);

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists("levelUp");

    /// <summary>It ends by itself, and mostly unseen.</summary>
    public override void PlayPopupCloseSound() { }

    public override void OnClose()
    {
        base.OnClose();
        PayOut();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        Listen<ExpeditionChangeStartedSignal>(CloseIfOpen);
        BelowStar.Hang(this, _hudController as HudController);
        _star?.AnimateTweenReach();
        Write();
        Listen<LanguageChangedSignal>(Write); // it waits while the settings are open
        News.Object.SetActive(false);
        ShowRewards();
        foreach (var fill in _openings.FindNews(Data.NewLevel).Take(MostNews)) _news.Enqueue(fill);
        foreach (var room in Data.Rewards.Where(IsToldInWords)) _news.Enqueue(row => row.InitMoreEnergy(room.Value));
        (Data.NewLevel % LevelsToFeast == 0 ? Shower : Confetti).Play();
    }

    /// <summary>Whoever looks at something else meanwhile hasn't read it.</summary>
    protected override void OnUpdate()
    {
        var isInSight = !IsOutOfSight;
        Body.Object.SetActive(isInSight);
        if (!isInSight || IsClosing || (_secondsLeft -= Time.UnscaledDelta) > 0) return;
        if (!_isPaid && _news.Count > 0 && _rewardItems.Count > 0) LetRewardsFly();
        else if (_news.TryDequeue(out var fill)) Tell(fill);
        else if (!_isLeaving) Leave();
        else CloseIfOpen();
    }

    /// <summary>Windows shrink as they close. Of a line nobody could read the last words.</summary>
    private void Leave()
    {
        (_isLeaving, _secondsLeft) = (true, FadeSeconds);
        Line.FadeTo(0, FadeSeconds).On(this);
    }

    private void PayOut()
    {
        if (_isPaid) return;
        _isPaid = true;
        foreach (var item in _rewardItems) item.CreateRewardTween();
    }

    private void LetRewardsFly()
    {
        _secondsLeft = SecondsForFlight;
        Line.FadeTo(0, FadeSeconds).On(this);
        PayOut();
    }

    private void Tell(Action<LevelUpUnlockedItem> fill)
    {
        _secondsLeft = SecondsForNews;
        Line.FadeTo(1, FadeSeconds).On(this);
        LevelText.Object.SetActive(false);
        RewardItemRoot.Object.SetActive(false);
        News.Object.SetActive(true);
        _told = fill;
        Write();
    }

    private void Write()
    {
        LevelText.Text = _localizationManager.GetLocalizedString(
            "levelup.line", "level", Data.NewLevel.ToString(CultureInfo.InvariantCulture));
        _told?.Invoke(News);
    }

    /// <summary>Beside the energy that a level gives, room for more of it would look the same.</summary>
    private static bool IsToldInWords(ExchangeData reward) =>
        reward is { Type: ExchangeType.Score, SubType: ScoreType.MaxEnergy, Value: > 0 };

    private void ShowRewards()
    {
        var shown = 0;
        foreach (var reward in Data.Rewards)
        {
            var parts = ExperienceManager.GetPartsOf(reward).Count(part => part.Value != 0); // nothing is promised for the others
            var item = RewardItemTemplate.Create(RewardItemRoot);
            item.Init(reward, [.. Data.Promises.Skip(shown).Take(parts)]);
            item.Object.SetActive(!IsToldInWords(reward));
            _rewardItems.Add(item);
            shown += parts;
        }
        Layout.RebuildNow(RewardItemRoot);
        RewardItemRoot.LocalScale = new(Math.Min(1, RoomForRewards / RewardItemRoot.Rect.Width)); // many of them stay within it
    }
}
