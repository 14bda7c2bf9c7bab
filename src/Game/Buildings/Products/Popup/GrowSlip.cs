namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>Something that takes time: what it is, how far, and what it costs to have it now.</summary>
public sealed class GrowSlip : Component
{
    /// <summary>With the button, and as far as the bar.</summary>
    internal const float Width = 630;
    private const float WidthOfBar = 420;

    /// <summary>Where nothing stands beside it.</summary>
    internal const float WidthOfName = 220;
    private const float GapBesideName = 10;

    public Image Icon { get; set; } = null!; // all are set by the template
    public Label NameText { get; set; } = null!;
    public Label RemainingAmountText { get; set; } = null!;
    public DeedCountdown Countdown { get; set; } = null!;

    /// <inheritdoc cref="DeedCountdown.Show"/>
    public void Show(Growth growth, Action<int> onAgreed)
    {
        Countdown.Show(growth, onAgreed);
        FitWidth();
    }

    /// <summary>How many are still to come, where they end one day. The name makes room for that.</summary>
    public void TellLeft(string text)
    {
        RemainingAmountText.Text = text;
        NameText.Sized(WidthOfName - (text == "" ? 0 : RemainingAmountText.PreferredSize.X + GapBesideName), NameText.Rect().Rect.Height);
    }

    /// <summary>Where there is nothing to buy, the slip ends behind the time.</summary>
    public void OfferToFinish(bool isOffered)
    {
        Countdown.Button.Show(isOffered);
        FitWidth();
    }

    private void FitWidth()
    {
        var rect = this.Rect();
        rect.SetSize(rect.Rect.Size with { X = Countdown.Button.Object.ActiveSelf ? Width : WidthOfBar });
    }
}
