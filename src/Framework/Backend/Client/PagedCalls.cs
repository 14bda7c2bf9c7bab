namespace BrindleCove.Framework.Backend.Client;

/// <summary>Asks for a part of a list. Events and leagues name the limit first, and requests keep the order of their service.</summary>
internal static class PagedCalls
{
    public static ServiceCall Page(this ServiceCall call, int? offset, int? limit, string? orderBy) =>
        call.Query("_offset", offset).Query("_limit", limit).Query("_orderBy", orderBy);

    public static ServiceCall Limit(this ServiceCall call, long? limit, long? offset, string? orderBy) =>
        call.Query("_limit", limit).Query("_offset", offset).Query("_orderBy", orderBy);
}
