namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>Parts of paths that operations of several subjects share.</summary>
internal static class Paths
{
    public const string Packages = "/apps/{appId}/packages";

    /// <summary>Behind the path of a list: one of it.</summary>
    public const string Entry = "/{id}";
}
