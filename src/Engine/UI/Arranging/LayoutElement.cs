namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Tells the group above how much room this object wants. Below 0: as its contents say.</summary>
public class LayoutElement : LayoutPart
{
    private bool _ignore;
    private float _minWidth = -1;
    private float _preferredWidth = -1;
    private float _preferredHeight = -1;

    /// <summary>The group leaves this object where it is.</summary>
    public bool Ignore { get => _ignore; set => Change(ref _ignore, value); }

    public float MinWidth { get => _minWidth; set => Change(ref _minWidth, value); }
    public float PreferredWidth { get => _preferredWidth; set => Change(ref _preferredWidth, value); }
    public float PreferredHeight { get => _preferredHeight; set => Change(ref _preferredHeight, value); }

    internal RoomWanted Override(RoomWanted contents, int axis) => axis == 0
        ? new(Pick(MinWidth, contents.Min), Pick(PreferredWidth, contents.Preferred))
        : new(contents.Min, Pick(PreferredHeight, contents.Preferred));

    private static float Pick(float own, float contents) => own >= 0 ? own : contents;
}
