namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <summary>Turns over once a second, for as long as somebody has to wait.</summary>
public sealed class Hourglass : Component
{
    private const double TurnSeconds = 0.4;

    protected override void OnUpdate()
    {
        var time = Time.RealNow % 2; // after two turns it stands as at first
        var turns = Math.Floor(time);
        var share = Math.Min(1, (time - turns) / TurnSeconds);
        Transform.LocalEulerAngles = new(0, 0, (float)(-180 * (turns + (share * share * (3 - (2 * share))))));
    }
}
