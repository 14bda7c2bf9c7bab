using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Players are told what the next step of a limit brings, so each allows more than those before it.</summary>
public sealed class LimitRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from part in TypedPart.AllIn(content)
        where part.Class == typeof(LimitInfo) && part.Json.Parent!.AsArray().Any(other => IsAsGood((JsonObject)other!, part.Json))
        select part.Row.Wrong(
            $"\"{part.PlaceOf(nameof(LimitInfo.Limit))}\" must be above those of lower levels, and each level stands there once.");

    private static bool IsAsGood(JsonObject other, JsonObject step) => other != step
        && other.Number(nameof(LimitInfo.Level)) <= step.Number(nameof(LimitInfo.Level))
        && other.Number(nameof(LimitInfo.Limit)) >= step.Number(nameof(LimitInfo.Limit));
}
