using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;
using static BrindleCove.Framework.Backend.Services.PaymentService.Paths;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>What a package gives, what is known of it, and whom it is offered to. For those who keep the catalogue.</summary>
public static class PackagePartOperations
{
    private const string PackageItems = Packages + "/{packageId}/items";
    private const string PackageAttributes = Packages + "/{packageId}/attributes";
    private const string PackageRequirements = Packages + "/{packageId}/requirements";

    public static void GetPackageItemsAsync(
        this GameApi api, string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageItem>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageItems", Method.GET, PackageItems, appId, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageItemsAsync(
        this GameApi api, string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageItems", Method.HEAD, PackageItems, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CreatePackageItemAsync(
        this GameApi api, string appId, int? packageId, PackageItemCreate? packageItemCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageItem", Method.POST, PackageItems, appId, packageId)
            .OptionalBody(packageItemCreate).Send(callback, error);

    public static void GetPackageItemAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<PackageItemResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageItem", Method.GET, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public static void CheckPackageItemAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageItem", Method.HEAD, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public static void UpdatePackageItemAsync(
        this GameApi api, string appId, int? packageId, int? id, PackageItemBase? body,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageItem", Method.PUT, PackageItems + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeletePackageItemAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageItem", Method.DELETE, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public static void GetPackageAttributeValuesAsync(
        this GameApi api, string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageAttributeValue>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageAttributeValues", Method.GET, PackageAttributes, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageAttributeValuesAsync(
        this GameApi api, string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageAttributeValues", Method.HEAD, PackageAttributes, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CreatePackageAttributeValueAsync(
        this GameApi api, string appId, int? packageId, PackageAttributeValueCreate? packageAttributeValueCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageAttributeValue", Method.POST, PackageAttributes, appId, packageId)
            .OptionalBody(packageAttributeValueCreate).Send(callback, error);

    public static void GetPackageAttributeValueAsync(
        this GameApi api, string appId, int? packageId, int? id,
        Action<PackageAttributeValueResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageAttributeValue", Method.GET, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public static void CheckPackageAttributeValueAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageAttributeValue", Method.HEAD, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public static void UpdatePackageAttributeValueAsync(
        this GameApi api, string appId, int? packageId, int? id, PackageAttributeValueBase? body,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageAttributeValue", Method.PUT, PackageAttributes + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeletePackageAttributeValueAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageAttributeValue", Method.DELETE, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public static void GetPackageRequirementsAsync(
        this GameApi api, string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageRequirement>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageRequirements", Method.GET, PackageRequirements, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageRequirementsAsync(
        this GameApi api, string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageRequirements", Method.HEAD, PackageRequirements, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CreatePackageRequirementAsync(
        this GameApi api, string appId, int? packageId, PackageRequirementCreate? packageRequirementCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageRequirement", Method.POST, PackageRequirements, appId, packageId)
            .OptionalBody(packageRequirementCreate).Send(callback, error);

    public static void GetPackageRequirementAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<PackageRequirementResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageRequirement", Method.GET, PackageRequirements + Entry, appId, packageId, id).Send(callback, error);

    public static void CheckPackageRequirementAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageRequirement", Method.HEAD, PackageRequirements + Entry, appId, packageId, id)
            .Send(callback, error);

    public static void UpdatePackageRequirementAsync(
        this GameApi api, string appId, int? packageId, int? id, PackageRequirementBase? body,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageRequirement", Method.PUT, PackageRequirements + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeletePackageRequirementAsync(
        this GameApi api, string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageRequirement", Method.DELETE, PackageRequirements + Entry, appId, packageId, id)
            .Send(callback, error);

    public static void GetPackageReferencesAsync(
        this GameApi api, string appId, string? vendorId, int? offset, int? limit, string? orderBy,
        Action<List<PackageReference>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageReferences", Method.GET, "/apps/{appId}/package-references", appId)
            .Query("vendorId", vendorId).Page(offset, limit, orderBy).Send(callback, error);
}
