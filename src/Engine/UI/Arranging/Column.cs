namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Children from top to bottom.</summary>
public class Column : LineGroup
{
    private protected override int Along => 1;
}
