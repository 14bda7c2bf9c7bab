namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Places what layout groups hold. It happens by itself once a frame, before drawing.</summary>
public static class Layout
{
    /// <summary>Sizes and places below this rectangle are right when the call returns.</summary>
    public static void RebuildNow(RectTransform root) { }

    /// <summary>Asks for a new layout in this frame. Changes of sizes, texts and children do it by themselves.</summary>
    public static void MarkDirty(RectTransform r) { }
}
