using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

// What a package gives, what is known of it, and whom it is offered to. For those who keep the catalogue.
public sealed partial class GameApi
{
    private const string PackageItems = Packages + "/{packageId}/items";
    private const string PackageAttributes = Packages + "/{packageId}/attributes";
    private const string PackageRequirements = Packages + "/{packageId}/requirements";

    public void GetPackageItemsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageItem>> callback, Action<ApiException> error) =>
        Operation("GetPackageItems", Method.GET, PackageItems, appId, packageId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageItemsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItems", Method.HEAD, PackageItems, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageItemAsync(
        string appId, int? packageId, PackageItemCreate? packageItemCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageItem", Method.POST, PackageItems, appId, packageId)
            .OptionalBody(packageItemCreate).Send(callback, error);

    public void GetPackageItemAsync(
        string appId, int? packageId, int? id, Action<PackageItemResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageItem", Method.GET, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public void CheckPackageItemAsync(string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageItem", Method.HEAD, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public void UpdatePackageItemAsync(
        string appId, int? packageId, int? id, PackageItemBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageItem", Method.PUT, PackageItems + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageItemAsync(string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageItem", Method.DELETE, PackageItems + Entry, appId, packageId, id).Send(callback, error);

    public void GetPackageAttributeValuesAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageAttributeValue>> callback, Action<ApiException> error) =>
        Operation("GetPackageAttributeValues", Method.GET, PackageAttributes, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageAttributeValuesAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttributeValues", Method.HEAD, PackageAttributes, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageAttributeValueAsync(
        string appId, int? packageId, PackageAttributeValueCreate? packageAttributeValueCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageAttributeValue", Method.POST, PackageAttributes, appId, packageId)
            .OptionalBody(packageAttributeValueCreate).Send(callback, error);

    public void GetPackageAttributeValueAsync(
        string appId, int? packageId, int? id, Action<PackageAttributeValueResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageAttributeValue", Method.GET, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public void CheckPackageAttributeValueAsync(
        string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttributeValue", Method.HEAD, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public void UpdatePackageAttributeValueAsync(
        string appId, int? packageId, int? id, PackageAttributeValueBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageAttributeValue", Method.PUT, PackageAttributes + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageAttributeValueAsync(
        string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageAttributeValue", Method.DELETE, PackageAttributes + Entry, appId, packageId, id)
            .Send(callback, error);

    public void GetPackageRequirementsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy,
        Action<List<PackageRequirement>> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirements", Method.GET, PackageRequirements, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageRequirementsAsync(
        string appId, int? packageId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirements", Method.HEAD, PackageRequirements, appId, packageId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageRequirementAsync(
        string appId, int? packageId, PackageRequirementCreate? packageRequirementCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageRequirement", Method.POST, PackageRequirements, appId, packageId)
            .OptionalBody(packageRequirementCreate).Send(callback, error);

    public void GetPackageRequirementAsync(
        string appId, int? packageId, int? id, Action<PackageRequirementResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirement", Method.GET, PackageRequirements + Entry, appId, packageId, id).Send(callback, error);

    public void CheckPackageRequirementAsync(
        string appId, int? packageId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirement", Method.HEAD, PackageRequirements + Entry, appId, packageId, id)
            .Send(callback, error);

    public void UpdatePackageRequirementAsync(
        string appId, int? packageId, int? id, PackageRequirementBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageRequirement", Method.PUT, PackageRequirements + Entry, appId, packageId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageRequirementAsync(string appId, int? packageId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageRequirement", Method.DELETE, PackageRequirements + Entry, appId, packageId, id)
            .Send(callback, error);

    public void GetPackageReferencesAsync(
        string appId, string? vendorId, int? offset, int? limit, string? orderBy,
        Action<List<PackageReference>> callback, Action<ApiException> error) =>
        Operation("GetPackageReferences", Method.GET, "/apps/{appId}/package-references", appId)
            .Query("vendorId", vendorId).Page(offset, limit, orderBy).Send(callback, error);
}
