using System.Collections;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>
/// All that the player may give lies side by side. They choose one thing, and it is brought over to whoever is helped. It decides nothing:
/// how much good it does is known before anything moves.
/// </summary>
public sealed class SpinWheel : Component
{
    private const float SpinDuration = 1.3f;
    private const float WidestStep = 230;
    private const float HighestLift = 34;
    private const float GrowthWhenLifted = 0.25f;
    private const float SizeAtTheEnd = 0.45f;
    private const float SecondsToLayAnother = 0.3f;

    /// <summary>Parts of the whole time: until it begins to rise, and until it sets off.</summary>
    private const float Lifted = 0.1f;
    private const float SetsOff = 0.4f;

    [Inject] private readonly SoundManager _soundManager = null!;

    private readonly List<PrizeItem> _items = [];
    private PrizeItem _earned = null!; // set by Init
    private bool _isHurried;

    public bool IsSpinning { get; private set; }

    /// <summary>Told when the player chooses something else.</summary>
    public Action Changed { get; set; } = () => { };

    public RectTransform SpinItemsRoot { get; set; } = null!; // this and the following: set by the template

    /// <summary>Seen from the middle of the things, where they are taken to.</summary>
    public Vector2 Guest { get; set; }

    /// <param name="all">All that may be given.</param>
    /// <param name="isKnown">The player knows what they like best.</param>
    public void Init(IReadOnlyList<PrizeItemData> all, bool isKnown)
    {
        foreach (var data in all)
        {
            var item = PrizeItem.Template.Create(SpinItemsRoot).CenteredAt(Align.MiddleCenter);
            item.Init(data, isKnown);
            item.Button.Clicked.Add(() => Choose(item));
            _items.Add(item);
        }

        foreach (var item in _items) LayDown(item);
        _earned = _items.Find(item => item.Data.IsFavourite == isKnown) ?? _items[0]; // nobody hits on it without a thought
        _earned.SetChosen(true);
    }

    /// <summary>The player has found out what they like best.</summary>
    public void ShowLiking()
    {
        foreach (var item in _items) item.ShowLiking(isKnown: true);
    }

    /// <summary>What the player has chosen.</summary>
    public PrizeItem GetEarnedPrizeItem() => _earned;

    /// <summary>It arrives in the next frame.</summary>
    public void Finish() => _isHurried = true;

    /// <param name="bonus">Comes along with it; none: nothing does.</param>
    /// <param name="onComplete">It has arrived.</param>
    public void Spin(Sprite? bonus, Action onComplete)
    {
        _earned.ShowBonus(bonus);
        (IsSpinning, _isHurried) = (true, false);
        StartRoutine(Run(onComplete));
    }

    private IEnumerator Run(Action onComplete)
    {
        var home = PlaceOf(_earned);
        _earned.Transform.MoveToFront();
        for (float time = 0, last = 0; time < SpinDuration && !_isHurried; last = time)
        {
            yield return null;
            time = Math.Min(time + Time.Delta, SpinDuration);
            if (last <= Lifted * SpinDuration && time > Lifted * SpinDuration)
                _soundManager.PlaySoundIfExists(EncounterViewConstants.PrizeWheelSpinTick);
            Bring(home, time / SpinDuration);
        }

        IsSpinning = false;
        Bring(home, 1);
        onComplete();
        _earned.ShowBonus(null);
        LayDown(_earned);
        _earned.SetChosen(true);
    }

    private void Choose(PrizeItem item)
    {
        if (IsSpinning) return;
        _earned.SetChosen(false);
        _earned = item;
        _earned.SetChosen(true);
        Changed();
    }

    /// <param name="home">Where it lay.</param>
    /// <param name="share">Of the time.</param>
    private void Bring(Vector2 home, float share)
    {
        var lifted = Smooth((share - Lifted) / (SetsOff - Lifted));
        var gone = Smooth((share - SetsOff) / (1 - SetsOff));
        var lift = new Vector2(0, HighestLift * lifted);
        _earned.Rect().AnchoredPosition = Vector2.Lerp(home + lift, Guest, gone);
        _earned.Transform.LocalScale = new(float.Lerp(1 + (GrowthWhenLifted * lifted), SizeAtTheEnd, gone));
    }

    private static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - (2 * share));
    }

    /// <summary>There is always another one.</summary>
    private void LayDown(PrizeItem item)
    {
        item.SetChosen(false);
        item.Rect().AnchoredPosition = PlaceOf(item);
        item.Transform.LocalScale = Vector3.Zero;
        item.Transform.ScaleTo(1, SecondsToLayAnother).Eased(Ease.OutBack);
    }

    private Vector2 PlaceOf(PrizeItem item)
    {
        var step = Math.Min(WidestStep, SpinItemsRoot.Rect.Width / _items.Count);
        return new((_items.IndexOf(item) - ((_items.Count - 1) / 2f)) * step, 0);
    }
}
