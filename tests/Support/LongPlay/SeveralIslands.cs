using System.Text.Json.Nodes;

namespace BrindleCove.Support.LongPlay;

/// <summary>An event that has more than one island: the first of the calendar, with that of the second behind it.</summary>
public static class SeveralIslands
{
    public static void AddTo(TestContent content) => content.ChangeTable("EventInfoCollection", table =>
    {
        var second = table["MapEvents"]![1]!["MapEventInfo"]![0]!.DeepClone();
        second["Order"] = 2;
        ((JsonArray)table["MapEvents"]![0]!["MapEventInfo"]!).Add(second);
    });
}
