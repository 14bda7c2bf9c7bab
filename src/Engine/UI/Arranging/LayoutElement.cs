using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Tells the group above how much room this object wants. Below 0: as its contents say.</summary>
[NeedsRect]
public class LayoutElement : Component
{
    private bool _ignore;
    private float _minWidth = -1;
    private float _minHeight = -1;
    private float _preferredWidth = -1;
    private float _preferredHeight = -1;
    private float _flexibleWidth = -1;
    private float _flexibleHeight = -1;

    /// <summary>The group leaves this object where it is.</summary>
    public bool Ignore { get => _ignore; set => Change(ref _ignore, value); }

    public float MinWidth { get => _minWidth; set => Change(ref _minWidth, value); }
    public float MinHeight { get => _minHeight; set => Change(ref _minHeight, value); }
    public float PreferredWidth { get => _preferredWidth; set => Change(ref _preferredWidth, value); }
    public float PreferredHeight { get => _preferredHeight; set => Change(ref _preferredHeight, value); }
    public float FlexibleWidth { get => _flexibleWidth; set => Change(ref _flexibleWidth, value); }
    public float FlexibleHeight { get => _flexibleHeight; set => Change(ref _flexibleHeight, value); }

    /// <summary>Called before the group above measures: the last moment to change the wishes.</summary>
    protected virtual void MeasureHorizontal() { }
    protected virtual void MeasureVertical() { }

    internal override void OnSwitched() => Layout.NoteContentOf(this);

    internal void Measure(int axis)
    {
        if (axis == 0) MeasureHorizontal();
        else MeasureVertical();
    }

    internal RoomWanted Override(RoomWanted contents, int axis) => axis == 0
        ? new(Pick(MinWidth, contents.Min), Pick(PreferredWidth, contents.Preferred), Pick(FlexibleWidth, contents.Flexible))
        : new(Pick(MinHeight, contents.Min), Pick(PreferredHeight, contents.Preferred), Pick(FlexibleHeight, contents.Flexible));

    private static float Pick(float own, float contents) => own >= 0 ? own : contents;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Layout.NoteContentOf(this);
    }
}
