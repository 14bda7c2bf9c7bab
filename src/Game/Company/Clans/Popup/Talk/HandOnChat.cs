namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Whether the player may be about to press a button of the chat: it shouldn't run away under their hand.</summary>
internal sealed class HandOnChat
{
    /// <summary>So long after it has moved, a hand may still be on its way.</summary>
    private const double SecondsOfAiming = 0.7;

    /// <summary>Whoever has left the mouse on a button wants to read on.</summary>
    private const double SecondsOfPatience = 15;

    private Vector2 _place;
    private double _movedAt = double.NegativeInfinity;

    public bool IsAiming => Input.TouchCount > 0
        || (Input.HasMouse && Time.RealNow - _movedAt < (IsOnDeed ? SecondsOfPatience : SecondsOfAiming));

    private bool IsOnDeed => EventSystem.TopUiAt(_place)?.GetAbove<ChatCell>()?.HasDeed == true;

    /// <summary>Call it in each frame.</summary>
    public void Follow()
    {
        if (Input.MousePosition != _place) (_place, _movedAt) = (Input.MousePosition, Time.RealNow);
    }
}
