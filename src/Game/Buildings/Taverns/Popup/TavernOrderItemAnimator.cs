namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>How the cards of the guests change places when one of them was served.</summary>
public static class TavernOrderItemAnimator
{
    private const float Tilt = 8.75f;
    private const float Grown = 1.2f;
    private const float TurnSeconds = TavernOrdersArea.ITEM_JUMP_DURATION / 10;
    private const float WaitSeconds = TurnSeconds / 1.65f;
    private const float TravelSeconds = TavernOrdersArea.ITEM_JUMP_DURATION - TurnSeconds - WaitSeconds;

    /// <summary>Makes room after a moment. If it has just jumped, it still shrinks and swings back.</summary>
    public static void Move(TavernOrderItem card, Vector2 destination)
    {
        Tween.Kill(card);
        card.Rect().AnchorTo(destination, TravelSeconds).After(WaitSeconds).Eased(Ease.InOutQuad).On(card);
    }

    /// <summary>Leans to one side, travels, grows and shrinks, and swings back.</summary>
    public static void Jump(TavernOrderItem card, Vector2 destination)
    {
        card.StopAnimations();
        var transform = card.Transform;
        var tilt = card.Rect().AnchoredPosition.Y > destination.Y ? Tilt : -Tilt;
        Move(card, destination);
        Tween.Sequence().Hold(WaitSeconds).Append(transform.ScaleTo(Grown, TravelSeconds / 2).Eased(Ease.OutQuad))
            .Append(transform.ScaleTo(1, TravelSeconds / 2).Eased(Ease.InQuad)).On(transform);
        Tween.Sequence().Append(transform.RotateTo(new(0, 0, tilt), TurnSeconds)).Hold((TravelSeconds / 2) - TurnSeconds)
            .Append(transform.RotateTo(new(0, 0, -tilt), TravelSeconds / 3.5f))
            .Append(transform.RotateTo(Vector3.Zero, TurnSeconds)).On(transform);
    }
}
