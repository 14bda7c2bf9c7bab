namespace BrindleCove.Engine.UI.Arranging;

/// <summary>How much room something wants along one axis.</summary>
public readonly record struct RoomWanted(float Min, float Preferred);

/// <summary>A component that knows how large its object should be. Axis 0 is the width, 1 the height.</summary>
public interface ILayoutSource
{
    RoomWanted Wants(int axis);
}
