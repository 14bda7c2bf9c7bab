using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>
/// What the player can answer, one below the other, beside the faces and where it covers the least of the people on the island. The keys
/// 1, 2 and 3 answer, too; the arrows, Enter and Space first mark an answer, and Enter and Space then give it. Whoever has clicked fast up
/// to here sees the answers before they can give one.
/// </summary>
public sealed class ChoiceArea : Component
{
    private const float SecondsToSee = 0.8f;

    private static readonly Vector2 Bubble = new(130, 100);

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly FiguresInSight _figures = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;

    private readonly List<ChoiceButton> _buttons = [];
    private double _hearsAt;
    private int? _marked;

    public CanvasGroup Touches { get; set; } = null!; // set by the template

    public void ChangeTo(SpeechInfo speech, Action<ChoiceInfo> onChoiceSelection)
    {
        Clear();
        _hearsAt = Time.UnscaledNow + SecondsToSee;
        if (speech.Choices.Count == 0) return;
        var room = DialogueLayout.FindRoomBesideFaces(speech.GetSpeakers().Select(speaker => speaker.CharacterId != 0));
        List<Rect> figures = [.. FindFigures(speech)];
        var (size, place, _) = ChoiceButton.SizesIn(room.To - room.From).Select(size =>
        {
            var all = size with { Y = (speech.Choices.Count * (size.Y + ChoiceButton.Spacing)) - ChoiceButton.Spacing };
            var (place, covered) = DialogueLayout.FindRoomForAnswers(room, all, figures);
            return (size, place, covered);
        }).MinBy(option => option.covered);
        this.Rect().AnchoredPosition = place;
        foreach (var choice in speech.Choices)
        {
            var button = ChoiceButton.Template.Create(Transform);
            button.Sized(size.X, size.Y).Init(choice, onChoiceSelection);
            button.Transform.LocalScale = Vector3.Zero;
            button.Transform.ScaleTo(1, 0.25f).Eased(Ease.OutBack).After(0.1f * _buttons.Count).On(button.Transform);
            _buttons.Add(button);
        }
    }

    /// <summary>Seen from the stage, and with the bubble that comes over whoever asks.</summary>
    private IEnumerable<Rect> FindFigures(SpeechInfo speech)
    {
        var stage = (RectTransform)Transform.Parent!;
        var seen = UIUtils.GetWorldRect(stage);
        var scale = seen.Width / stage.Rect.Width;
        foreach (var figure in _figures.FindPlaces()) yield return ToStage(figure);
        if (speech.FindSpeaker(_characterInfoManager) is not { } asking
            || _figures.FindPlace(_characterManager.GetCharacterController(asking.TemplateName)) is not { } place) yield break;
        var body = ToStage(place);
        yield return new(body.Center.X - (Bubble.X / 2), body.YMax, Bubble.X, Bubble.Y);

        Rect ToStage(Rect place) =>
            new((place.X - seen.Center.X) / scale, (place.Y - seen.Y) / scale, place.Width / scale, place.Height / scale);
    }

    public void Clear()
    {
        foreach (var button in _buttons) button.Object.Destroy();
        _buttons.Clear();
        _marked = null;
    }

    public void Hide() => Clear();

    protected override void OnUpdate()
    {
        var hears = Time.UnscaledNow >= _hearsAt;
        Touches.BlocksTouches = hears;
        if (_buttons.Count == 0 || !hears || _popupManager.IsAnyPopupOpen()) return;
        for (var i = 0; i < _buttons.Count; i++)
        {
            if (!Input.KeyDown(Key.Digit1 + i)) continue;
            _buttons[i].Button.OnSubmit();
            return;
        }

        if (Input.KeyDown(Key.Up)) Mark((_marked ?? _buttons.Count) - 1);
        else if (Input.KeyDown(Key.Down)) Mark((_marked ?? -1) + 1);
        else if (!Input.KeyDown(Key.Enter) && !Input.KeyDown(Key.Space)) return;
        else if (_marked is { } marked) _buttons[marked].Button.OnSubmit();
        else Mark(0);
    }

    private void Mark(int answer)
    {
        _marked = (answer + _buttons.Count) % _buttons.Count;
        for (var i = 0; i < _buttons.Count; i++)
        {
            Tween.Kill(_buttons[i].Transform); // it may still be popping up
            _buttons[i].Transform.ScaleTo(i == _marked ? 1.07f : 1, 0.12f).On(_buttons[i].Transform);
        }
    }
}
