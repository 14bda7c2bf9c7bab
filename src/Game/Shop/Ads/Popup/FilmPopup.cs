using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Shop.Ads.Popup;

/// <param name="onReward">The player has listened to the end.</param>
/// <param name="onHidden">They have left, before or then.</param>
public sealed class FilmPopupData(Action onReward, Action onHidden) : PopupData(nameof(FilmPopup), onHidden)
{
    public Action OnReward => onReward;
}

/// <summary>A word from the cove. Who leaves before the end gets nothing.</summary>
public sealed class FilmPopup : GamePopup<FilmPopupData>
{
    private const int Seconds = 5;
    private const int Speeches = 12;
    private const string LastSpeechKey = "Brc.LastFilm";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private bool _isSeen;

    public LocalizedLabelUI Speech { get; set; } = null!; // these three are set by the template
    public LocalizedLabelUI WaitText { get; set; } = null!;
    public VelButton RewardButton { get; set; } = null!;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(FilmPopup), b =>
    {
        var popup = b.Popup<FilmPopup>(860, 0, "film.pella.title", RibbonColor.Gold);
        var stage = b.Inset(popup.Body, 700, 330);
        b.Glow(stage, 190).CenteredAt(Align.MiddleCenter, -170, 0);
        b.Pose(stage, "Pella", "Happy", 320).At(Align.LowerCenter, -170, 4);
        popup.Speech = b.Text(stage, TextStyle.Body, "", 340).CenteredAt(Align.MiddleCenter, 150, 0);
        popup.WaitText = b.Text(popup.Body, TextStyle.Hint, "");
        popup.AcceptButton = popup.RewardButton = b.Button(popup.Footer, ButtonColor.Green, "verb.take", 300);
        return popup;
    });

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback!();
        if (_isSeen && !IsDestroying) Data.OnReward();
    }

    protected override void OnStart()
    {
        RewardButton.Clicked.Add(() => PopupManager.Hide(this));
        RewardButton.Interactable = false;
        Speech.SetLocalizationTextKey("film.pella.text." + NextSpeech().ToString(CultureInfo.InvariantCulture));
        StartRoutine(Play());
    }

    /// <summary>She has something new to say each time, until she begins anew.</summary>
    private int NextSpeech()
    {
        var next = (_playerPreferences.GetInt(LastSpeechKey) % Speeches) + 1;
        _playerPreferences.Set(LastSpeechKey, next);
        return next;
    }

    private IEnumerator Play()
    {
        for (var left = Seconds; left > 0; left--)
        {
            WaitText.SetLocalizationTextKey("film.pella.wait", "seconds", left.ToString(CultureInfo.InvariantCulture));
            yield return Wait.RealSeconds(1);
        }

        _isSeen = true;
        WaitText.SetLocalizationTextKey("rewarded.ad.reward.popup.title");
        RewardButton.Interactable = true;
    }
}
