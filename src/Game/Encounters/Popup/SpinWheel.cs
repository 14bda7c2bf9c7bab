using System.Collections;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>
/// Whatever the player called, threw or lit up hops past, slows down and comes to rest with a given one in the middle. It decides nothing:
/// what has been won is known before anything moves.
/// </summary>
public sealed class SpinWheel : Component
{
    public const float ItemToItemDistance = 176;
    private const float HopHeight = 22;
    private const float GrowthInMiddle = 0.24f;

    [Inject] private readonly SoundManager _soundManager = null!;

    private readonly Dictionary<int, PrizeItemData> _prizes = [];
    private readonly Dictionary<int, PrizeItem> _shown = [];
    private readonly Stack<PrizeItem> _pool = [];
    private Func<PrizeItemData> _prizeGenerator = null!; // set by Init
    private float _position;
    private bool _isHurried;

    public bool IsSpinning { get; private set; }

    public RectTransform SpinItemsRoot { get; set; } = null!; // the visible window; set by the template

    /// <summary>Cards per second at the start; its sign is the direction.</summary>
    public float StartingSpeedInItemToItemDistance { get; set; } = 14;
    public float SpinDuration { get; set; } = 1.6f;

    /// <summary>So many cards can be seen at each side of the middle one, if only in part.</summary>
    private int Beside => (int)MathF.Ceiling(((SpinItemsRoot.Rect.Width / 2) + (PrizeItem.Size / 2)) / ItemToItemDistance);

    /// <param name="prizeGenerator">Draws one that is only there to be seen.</param>
    /// <param name="all">All that may come. They stand there before anything moves.</param>
    public void Init(Func<PrizeItemData> prizeGenerator, IReadOnlyList<PrizeItemData> all)
    {
        _prizeGenerator = prizeGenerator;
        for (var number = -Beside; number <= Beside; number++)
            _prizes[number] = all[(number + (all.Count / 2) + (all.Count * Beside)) % all.Count];
        Show();
    }

    /// <summary>The card in the middle.</summary>
    public PrizeItem GetEarnedPrizeItem() => _shown[(int)MathF.Round(_position)];

    /// <summary>It stops in the next frame, where it would have stopped anyway.</summary>
    public void Finish() => _isHurried = true;

    public void Spin(PrizeItemData earned, Action onComplete) => Spin(earned, SpinDuration, StartingSpeedInItemToItemDistance, onComplete);

    /// <summary>At least so far that the earned card comes from out of sight.</summary>
    public void Spin(PrizeItemData earned, float duration, float startingSpeed, Action onComplete)
    {
        var cards = (int)MathF.Ceiling(Math.Max(MathF.Abs(startingSpeed) * duration / 2, Beside + 1));
        var from = (int)MathF.Round(_position);
        var to = startingSpeed >= 0 ? from - cards : from + cards; // the strip runs the other way than the place on it
        _prizes[to] = earned;
        GetEarnedPrizeItem().SetChosen(false);
        (IsSpinning, _isHurried) = (true, false);
        StartRoutine(Run(from, to, duration, onComplete));
    }

    private IEnumerator Run(int from, int to, float duration, Action onComplete)
    {
        Tick();
        var heard = 0;
        for (var time = 0f; time < duration && !_isHurried;)
        {
            yield return null;
            time = Math.Min(time + Time.Delta, duration);
            var share = time / duration;
            _position = from + ((to - from) * share * (2 - share));
            Show();
            if ((int)MathF.Abs(_position - from) == heard || time >= duration) continue;
            heard = (int)MathF.Abs(_position - from);
            Tick();
        }

        IsSpinning = false;
        _position = to;
        Show();
        GetEarnedPrizeItem().SetChosen(true);
        GetEarnedPrizeItem().Card.Punch(new(0.12f, 0.12f, 0), 0.35f, 2);
        onComplete();
    }

    private void Show()
    {
        var (middle, beside) = ((int)MathF.Round(_position), Beside);
        foreach (var (number, card) in _shown.ToList())
        {
            if (Math.Abs(number - middle) <= beside) continue;
            _shown.Remove(number);
            _prizes.Remove(number);
            card.Object.SetActive(false);
            _pool.Push(card);
        }

        for (var number = middle - beside; number <= middle + beside; number++)
        {
            if (!_shown.TryGetValue(number, out var card)) _shown[number] = card = Take(number);
            var way = number - _position;
            card.Rect().AnchoredPosition =
                new(way * ItemToItemDistance, (MathF.Abs(MathF.Sin(way * MathF.PI)) * HopHeight) - (HopHeight / 2));
            card.Transform.LocalScale = new(1 + (GrowthInMiddle * Math.Max(0, 1 - MathF.Abs(way))));
        }
    }

    private PrizeItem Take(int number)
    {
        if (!_prizes.TryGetValue(number, out var prize)) _prizes[number] = prize = _prizeGenerator();
        if (!_pool.TryPop(out var card)) card = PrizeItem.Template.Create(SpinItemsRoot).CenteredAt(Align.MiddleCenter);
        card.Object.SetActive(true);
        card.Init(prize);
        card.SetChosen(false);
        return card;
    }

    private void Tick()
    {
        _soundManager.PlaySoundIfExists(EncounterViewConstants.PrizeWheelSpinTick);
    }
}
