using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Places what layout groups hold. It happens by itself once a frame, before drawing.</summary>
public static class Layout
{
    private static LayoutQueue Queue => GameLoop.Current.Get<LayoutQueue>();

    /// <summary>
    /// Sizes and places below this rectangle are right when the call returns. What is hidden is only arranged once it is shown.
    /// </summary>
    public static void RebuildNow(RectTransform root) => Queue.Rebuild(root);

    /// <summary>Asks for a new layout before the next drawing. Changes of sizes, texts and children do it by themselves.</summary>
    public static void MarkDirty(RectTransform r) => Queue.Mark(r);

    /// <summary>The room an object wants: what its layout element says, otherwise what its contents say.</summary>
    public static RoomWanted WantedBy(RectTransform r, int axis) => Queue.WantedBy(r, axis);

    internal static void NoteContentOf(Component component)
    {
        if (component.HasObject) Queue.Mark((RectTransform)component.Transform);
    }
}
