namespace BrindleCove.Game.Map.Characters;

/// <summary>
/// How two people stand to each other, from the best to the worst. In the third one hides the other's legs, from <see cref="InLine"/> on
/// the face.
/// </summary>
internal enum Crowd
{
    None, Near, BeforeLegs, Beside, InLine, Touching, Inside,
}

internal static class Crowds
{
    /// <summary>So many cells lie from one person to the next where land is scarce.</summary>
    public const float LeastCompanyCells = 2;
    private const float CompanyCells = 3;

    /// <summary>On the screen, in halves of a cell's width and height.</summary>
    private const int WidthOfPeople = 2;
    private const int HeightOfPeople = 6;
    private const int HeightOfFaces = 4;

    /// <param name="way">From one of them to the other, in cells.</param>
    public static Crowd Of(Vector2I way)
    {
        if (way == Vector2I.Zero) return Crowd.Inside;
        var distance = way.ToVector2().Length();
        var isInColumn = Math.Abs(way.X - way.Y) < WidthOfPeople;
        var height = Math.Abs(way.X + way.Y);
        if (isInColumn && height < HeightOfFaces) return distance < LeastCompanyCells ? Crowd.Touching : Crowd.InLine;
        if (distance < LeastCompanyCells) return Crowd.Beside;
        if (isInColumn && height < HeightOfPeople) return Crowd.BeforeLegs;
        return distance < CompanyCells ? Crowd.Near : Crowd.None;
    }
}
