using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Goes round from place to place in slight curves, and rests at each.</summary>
public abstract class TouringAI : WildlifeAI
{
    /// <summary>Its clips while it rests, and on the way.</summary>
    public const string Resting = "WaitAnimation";
    public const string Moving = "MoveAnimation";

    private static readonly Vector3 Bow = new(-1, 0, 1);

    private Sequence? _tour;

    public override void Init(WildLifeInfo wildlifeData)
    {
        if (wildlifeData.WayPoints.Count == 0) return;
        var places = wildlifeData.WayPoints.ShiftLeft(Chance.Life.Next(0, wildlifeData.WayPoints.Count));
        Transform.Position = places[^1];
        OnArrival();
        if (places.Count < 2) return;

        var tour = Tween.Sequence();
        for (var i = 0; i < places.Count; i++)
        {
            var (from, to) = (places[(i + places.Count - 1) % places.Count], places[i]);
            tour.Hold(Chance.Life.Next(wildlifeData.MinWaitSeconds, wildlifeData.MaxWaitSeconds));
            tour.Call(() => OnDeparture(to));
            tour.Append(Tween.Value(0f, 1f, Vector3.Distance(from, to) / wildlifeData.Speed,
                share => Transform.Position = PlaceOn(from, to, share)).Eased(Ease.Linear));
            tour.Call(OnArrival);
        }

        _tour = (Sequence)tour.Repeat(-1).On(this);
    }

    protected abstract void OnArrival();
    protected abstract void OnDeparture(Vector3 target);

    protected void StopTour()
    {
        _tour?.Kill();
        _tour = null;
    }

    /// <summary>Left or right on the screen. Whoever has a front is drawn looking left.</summary>
    protected void LookTo(Vector3 target)
    {
        Body.FlipX = IsometricHelper.WorldToIsometric(target - Transform.Position).X > 0; // its size belongs to its clips
    }

    private static Vector3 PlaceOn(Vector3 from, Vector3 to, float share)
    {
        var rest = 1 - share;
        return (rest * rest * rest * from) + (3 * rest * rest * share * (from + Bow)) + (3 * rest * share * share * (to + Bow))
            + (share * share * share * to);
    }
}
