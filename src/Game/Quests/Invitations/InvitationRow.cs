using System.Collections;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Quests.Invitations;

/// <summary>
/// Where the quests stood until the story was told, somebody says what they would like to do. A click leads there. It can wait, so it makes
/// way for whatever can be clicked over the map and has no other place.
/// </summary>
public sealed class InvitationRow : Component
{
    private const float SecondsBetweenLooks = 0.5f;
    private const float SlideSeconds = 0.5f;

    /// <summary>Then the words come without it.</summary>
    private const double MostSecondsForPicture = 10;

    /// <summary>It takes a sentence, and nothing stands beside it.</summary>
    private const float CardWidth = 456;
    private const float TextLeft = 102;
    private const float TextWidth = 338;

    [Inject] private readonly InvitationManager _invitationManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly BasicMapItemInteractionHandler _prices = null!;

    private readonly List<BasicMapItemInteractionUI> _bubbles = [];

    private BaseQuestsArea _area = null!; // this and the following: set by AddTo
    private VelButton _card = null!;
    private Image _speaker = null!;
    private Label _words = null!;
    private float _restX;

    /// <summary>None: the row is out of sight.</summary>
    public Invitation? Shown { get; private set; }

    /// <param name="b">Builds the scene.</param>
    /// <param name="area">The list of the story.</param>
    /// <param name="top">Where its first quest begins.</param>
    public static void AddTo(Builder b, BaseQuestsArea area, float top)
    {
        var place = b.Group(area, "Invitation").Sized(QuestListTemplates.RowWidth, QuestListTemplates.RowHeight)
            .At(Align.UpperLeft, 0, top);
        var row = place.Object.Add<InvitationRow>();
        var card = b.Slice(place, "quest-row", CardWidth, QuestListTemplates.CardHeight).At(Align.MiddleLeft, 21, 0)
            .Named("InvitationCard");
        card.Object.Add<PressScale>();
        (row._area, row._card) = (area, card.Object.Add<VelButton>());
        row._speaker = b.Picture(card, null, 70).CenteredAt(Align.UpperLeft, 46, -42);
        row._words = b.Label(card, TextStyle.Body.Sized(25).Aligned(Align.MiddleLeft), "", TextWidth, 64)
            .At(Align.UpperLeft, TextLeft, -13);
        row._words.FitFontSize = (18, 25);
        row._restX = card.Rect().AnchoredPosition.X;
        card.Object.SetActive(false);
    }

    protected override void OnStart()
    {
        _card.Clicked.Add(() =>
        {
            if (Shown != null) _invitationManager.Follow(Shown);
        });
        Listen<LanguageChangedSignal>(Write);
    }

    protected override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            var invitation = Find();
            if (invitation == Shown) continue;
            Hide();
            if (invitation == null) continue;
            _speaker.Sprite = Pictures.FindPortrait(invitation.Speaker);
            yield return PicturesInView.WaitBelow(_card.Object, MostSecondsForPicture);
            if (invitation == Find()) Show(invitation);
        }
    }

    private Invitation? Find() =>
        _area.Rows.IsEmpty && !_area.IsCompleteAnimationPlaying() && !IsInTheWay() ? _invitationManager.Find() : null;

    private bool IsInTheWay()
    {
        _bubbles.Clear();
        _prices.Bubbles.CanvasRT.Object.GetAll(_bubbles, below: true);
        var card = UIUtils.GetWorldRect(_card.Rect());
        return _bubbles.Exists(bubble => bubble.Object.ActiveInHierarchy && bubble.Sight != PriceSight.None
            && UIUtils.GetWorldRect(bubble.Face).Overlaps(card));
    }

    private void Hide()
    {
        Shown = null;
        _card.Object.SetActive(false);
    }

    private void Show(Invitation invitation)
    {
        Shown = invitation;
        _card.Object.SetActive(true);
        Write();
        Tween.Kill(this);
        Tween.Value(_restX - CardWidth, _restX, SlideSeconds, SlideTo).Eased(Ease.OutCubic).On(this);
    }

    private void Write()
    {
        if (Shown is { } invitation) _words.Text = _localizationManager.GetLocalizedString(invitation.TranslationKey);
    }

    private void SlideTo(float x) => _card.Rect().AnchoredPosition = _card.Rect().AnchoredPosition with { X = x };
}
