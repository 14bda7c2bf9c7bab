namespace BrindleCove.Framework.Ui.Kit.Buttons;

public static class HandBuilders
{
    /// <summary>The hand that shows what to do, its finger at the parent's middle.</summary>
    public static Image PointingHand(this Builder b, Component parent, float size = 150) =>
        b.Picture(parent, Pictures.Ui("hand-point"), size).CenteredAt(Align.MiddleCenter, size * 0.36f, -size * 0.36f);
}
