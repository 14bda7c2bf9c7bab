namespace BrindleCove.Framework.Backend.Clans;

public enum OrderType
{
    ASC = 0,
    DESC = 1,
}

/// <summary>By what a list of clans is sorted.</summary>
public sealed record OrderMethod(string fieldName = "name", OrderType orderType = OrderType.ASC)
{
    public string ToRequestParam() => $"{fieldName}:{orderType}";
}
