using BrindleCove.Framework.Ui.Controls;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>Things that are held or dragged.</summary>
public static class HandBuilders
{
    /// <summary>A round button that works on as long as it is held.</summary>
    public static ButtonHoldHandler HoldButton(this Builder b, Component parent, string icon, float size = 84) =>
        b.RoundButton<Button>(parent, icon, size).Object.Add<ButtonHoldHandler>();

    /// <summary>A picture that can be dragged out of its place.</summary>
    public static DraggableItemComponent DraggableIcon(this Builder b, Component parent, Sprite? picture, float size)
    {
        var image = b.Picture(parent, picture, size).Named("Draggable");
        image.TakesTouches = true;
        return image.Object.Add<DraggableItemComponent>();
    }

    /// <summary>The hand that shows what to do, its finger at the parent's middle.</summary>
    public static Image PointingHand(this Builder b, Component parent, float size = 150) =>
        b.Picture(parent, Pictures.Ui("hand-point"), size).CenteredAt(Align.MiddleCenter, size * 0.36f, -size * 0.36f);
}
