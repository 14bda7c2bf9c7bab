namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Children from left to right.</summary>
public class Row : LineGroup
{
    private protected override int Along => 0;
}
