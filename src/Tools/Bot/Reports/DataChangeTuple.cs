namespace BrindleCove.Tools.Bot.Reports;

/// <summary>How much of something came and went.</summary>
public sealed class DataChangeTuple
{
    public int Gained { get; private set; }
    public int Spent { get; private set; }

    public DataChangeTuple AddData(int value)
    {
        if (value < 0) Spent -= value;
        else Gained += value;
        return this;
    }
}
