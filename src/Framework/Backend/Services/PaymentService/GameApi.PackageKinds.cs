using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

// The words that packages are described with. For those who keep the catalogue.
public sealed partial class GameApi
{
    private const string PackageAttributeKinds = "/apps/{appId}/package-attributes";
    private const string PackageCategories = "/apps/{appId}/package-categories";
    private const string PackageDisplayScopes = "/apps/{appId}/package-display-scopes";
    private const string PackageRequirementTypes = "/apps/{appId}/package-requirement-types";
    private const string PackageTypes = "/apps/{appId}/package-types";

    public void GetPackageAttributesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<PackageAttribute>> callback, Action<ApiException> error) =>
        Operation("GetPackageAttributes", Method.GET, PackageAttributeKinds, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageAttributesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttributes", Method.HEAD, PackageAttributeKinds, appId).Send(callback, error);

    public void CreatePackageAttributeAsync(
        string appId, PackageAttributeCreate? packageAttributeCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageAttribute", Method.POST, PackageAttributeKinds, appId)
            .OptionalBody(packageAttributeCreate).Send(callback, error);

    public void GetPackageAttributeAsync(string appId, int? id, Action<PackageAttributeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageAttribute", Method.GET, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public void CheckPackageAttributeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageAttribute", Method.HEAD, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public void UpdatePackageAttributeAsync(
        string appId, int? id, PackageAttributeBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageAttribute", Method.PUT, PackageAttributeKinds + Entry, appId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageAttributeAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageAttribute", Method.DELETE, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public void GetPackageCategoriesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<PackageCategory>> callback, Action<ApiException> error) =>
        Operation("GetPackageCategories", Method.GET, PackageCategories, appId).Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageCategoriesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageCategories", Method.HEAD, PackageCategories, appId).Send(callback, error);

    public void CreatePackageCategoryAsync(
        string appId, PackageCategoryCreate? packageCategoryCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageCategory", Method.POST, PackageCategories, appId)
            .OptionalBody(packageCategoryCreate).Send(callback, error);

    public void GetPackageCategoryAsync(string appId, int? id, Action<PackageCategoryResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageCategory", Method.GET, PackageCategories + Entry, appId, id).Send(callback, error);

    public void CheckPackageCategoryAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageCategory", Method.HEAD, PackageCategories + Entry, appId, id).Send(callback, error);

    public void UpdatePackageCategoryAsync(
        string appId, int? id, PackageCategoryBase? packageCategoryBase, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageCategory", Method.PUT, PackageCategories + Entry, appId, id)
            .OptionalBody(packageCategoryBase).Send(callback, error);

    public void DeletePackageCategoryAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageCategory", Method.DELETE, PackageCategories + Entry, appId, id).Send(callback, error);

    public void GetPackageDisplayScopesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<List<PackageDisplayScope>> callback, Action<ApiException> error) =>
        Operation("GetPackageDisplayScopes", Method.GET, PackageDisplayScopes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageDisplayScopesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageDisplayScopes", Method.HEAD, PackageDisplayScopes, appId).Send(callback, error);

    public void CreatePackageDisplayScopeAsync(
        string appId, PackageDisplayScopeCreate? packageDisplayScopeCreate, Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageDisplayScope", Method.POST, PackageDisplayScopes, appId)
            .OptionalBody(packageDisplayScopeCreate).Send(callback, error);

    public void GetPackageDisplayScopeAsync(
        string appId, int? id, Action<PackageDisplayScopeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageDisplayScope", Method.GET, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public void CheckPackageDisplayScopeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageDisplayScope", Method.HEAD, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public void UpdatePackageDisplayScopeAsync(
        string appId, int? id, PackageDisplayScopeBase? packageDisplayScopeBase, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageDisplayScope", Method.PUT, PackageDisplayScopes + Entry, appId, id)
            .OptionalBody(packageDisplayScopeBase).Send(callback, error);

    public void DeletePackageDisplayScopeAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageDisplayScope", Method.DELETE, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public void GetPackageRequirementTypesAsync(
        string appId, int? offset, int? limit, string? orderBy,
        Action<List<PackageRequirementType>> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirementTypes", Method.GET, PackageRequirementTypes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CheckPackageRequirementTypesAsync(
        string appId, int? offset, int? limit, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirementTypes", Method.HEAD, PackageRequirementTypes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public void CreatePackageRequirementTypeAsync(
        string appId, PackageRequirementTypeCreate? packageRequirementTypeCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        Operation("CreatePackageRequirementType", Method.POST, PackageRequirementTypes, appId)
            .OptionalBody(packageRequirementTypeCreate).Send(callback, error);

    public void GetPackageRequirementTypeAsync(
        string appId, int? id, Action<PackageRequirementTypeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageRequirementType", Method.GET, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public void CheckPackageRequirementTypeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageRequirementType", Method.HEAD, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public void UpdatePackageRequirementTypeAsync(
        string appId, int? id, PackageRequirementTypeBase? body, Action<bool> callback, Action<ApiException> error) =>
        Operation("UpdatePackageRequirementType", Method.PUT, PackageRequirementTypes + Entry, appId, id)
            .OptionalBody(body).Send(callback, error);

    public void DeletePackageRequirementTypeAsync(string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        Operation("DeletePackageRequirementType", Method.DELETE, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public void GetPackageTypesAsync(string appId, Action<List<PackageType>> callback, Action<ApiException> error) =>
        Operation("GetPackageTypes", Method.GET, PackageTypes, appId).Send(callback, error);

    public void CheckPackageTypesAsync(string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageTypes", Method.HEAD, PackageTypes, appId).Send(callback, error);

    public void GetPackageTypeAsync(string appId, int? id, Action<PackageTypeResponse> callback, Action<ApiException> error) =>
        Operation("GetPackageType", Method.GET, PackageTypes + Entry, appId, id).Send(callback, error);

    public void CheckPackageTypeAsync(string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPackageType", Method.HEAD, PackageTypes + Entry, appId, id).Send(callback, error);
}
