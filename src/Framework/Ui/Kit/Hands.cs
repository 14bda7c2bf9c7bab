namespace BrindleCove.Framework.Ui.Kit;

/// <summary>Things that are held or dragged. The component that hears the finger is the caller's.</summary>
public static class HandBuilders
{
    /// <summary>A round button that works on as long as it is held.</summary>
    public static T HoldButton<T>(this Builder b, Component parent, string icon, float size = 84) where T : Component =>
        b.RoundButton<Button>(parent, icon, size).Object.Add<T>();

    /// <summary>A picture that can be dragged out of its place.</summary>
    public static T DraggableIcon<T>(this Builder b, Component parent, Sprite? picture, float size) where T : Component
    {
        var image = b.Picture(parent, picture, size).Named("Draggable");
        image.TakesTouches = true;
        return image.Object.Add<T>();
    }

    /// <summary>The hand that shows what to do, its finger at the parent's middle.</summary>
    public static Image PointingHand(this Builder b, Component parent, float size = 150) =>
        b.Picture(parent, Pictures.Ui("hand-point"), size).CenteredAt(Align.MiddleCenter, size * 0.36f, -size * 0.36f);
}
