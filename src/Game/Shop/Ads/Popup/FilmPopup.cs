using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Shop.Ads.Popup;

/// <param name="onReward">The player has taken the gift.</param>
/// <param name="onHidden">They have left, with it or without.</param>
public sealed class FilmPopupData(Action onReward, Action onHidden) : PopupData(nameof(FilmPopup), onHidden)
{
    public Action OnReward => onReward;
}

/// <summary>A word from the cove, and a gift that nobody has to wait for. Whoever likes to listen asks for more.</summary>
public sealed class FilmPopup : GamePopup<FilmPopupData>
{
    private const string LastSpeechKey = "Brc.LastFilm";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private bool _isTaken;

    public LocalizedLabelUI Speech { get; set; } = null!; // these three are set by the template
    public VelButton MoreButton { get; set; } = null!;
    public VelButton RewardButton { get; set; } = null!;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(FilmPopup), b =>
    {
        var popup = b.Popup<FilmPopup>(860, 0, "film.pella.title", RibbonColor.Teal);
        var stage = b.Inset(popup.Body, 700, 330);
        b.Pose(stage, "Pella", "Happy", 320).At(Align.LowerCenter, -170, 4).Flipped = true; // towards her words
        popup.Speech = b.Text(stage, TextStyle.Body, "", 340).CenteredAt(Align.MiddleCenter, 150, 0);
        popup.MoreButton = b.Button(popup.Footer, ButtonColor.Wood, "film.pella.more", 380);
        popup.AcceptButton = popup.RewardButton = b.Button(popup.Footer, ButtonColor.Green, "film.pella.thanks", 300);
        return popup;
    });

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback!();
        if (_isTaken) Data.OnReward();
    }

    protected override void OnStart()
    {
        MoreButton.Clicked.Add(new SecondClick().LeftOutOf(Speak));
        RewardButton.Clicked.Add(Take);
        Speak();
    }

    private void Speak() => Speech.SetLocalizationTextKey(NextSpeech());

    private void Take()
    {
        _isTaken = true;
        PopupManager.Hide(this);
    }

    /// <summary>She has something new to say each time, until she begins anew.</summary>
    private string NextSpeech()
    {
        var next = _playerPreferences.GetInt(LastSpeechKey) + 1;
        if (_localizationManager.FindLocalizedString(KeyOf(next)) == null) next = 1;
        _playerPreferences.Set(LastSpeechKey, next);
        return KeyOf(next);
    }

    private static string KeyOf(int speech) => "film.pella.text." + speech.ToString(CultureInfo.InvariantCulture);
}
