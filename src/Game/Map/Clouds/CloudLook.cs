namespace BrindleCove.Game.Map.Clouds;

/// <summary>How one picture of the fog is shown.</summary>
internal readonly record struct CloudLook(Vector3 Place, float Scale, bool IsFlipped, uint Choice)
{
    /// <summary>Which of several pictures it is.</summary>
    public int Choose(int pictures) => (int)(Choice % pictures);
}
