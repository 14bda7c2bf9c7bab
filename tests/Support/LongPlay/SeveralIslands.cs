using System.Text.Json.Nodes;

namespace BrindleCove.Support.LongPlay;

/// <summary>An event that has more than one island: the first of the calendar, with that of the second behind it.</summary>
public static class SeveralIslands
{
    public static void AddTo(TestContent content) => AddTo(content, borrowedFrom: 2);

    /// <param name="borrowedFrom">The event whose island comes second.</param>
    public static void AddTo(TestContent content, int borrowedFrom) => content.ChangeTable("EventInfoCollection", table =>
    {
        var second = table["MapEvents"]![borrowedFrom - 1]!["MapEventInfo"]![0]!.DeepClone();
        second["Order"] = 2;
        ((JsonArray)table["MapEvents"]![0]!["MapEventInfo"]!).Add(second);
    });
}
