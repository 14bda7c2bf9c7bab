using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;
using static BrindleCove.Framework.Backend.Services.PaymentService.Paths;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>The words that packages are described with. For those who keep the catalogue.</summary>
public static class PackageKindOperations
{
    private const string PackageAttributeKinds = "/apps/{appId}/package-attributes";
    private const string PackageCategories = "/apps/{appId}/package-categories";
    private const string PackageDisplayScopes = "/apps/{appId}/package-display-scopes";
    private const string PackageRequirementTypes = "/apps/{appId}/package-requirement-types";
    private const string PackageTypes = "/apps/{appId}/package-types";

    public static void GetPackageAttributesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<List<PackageAttribute>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageAttributes", Method.GET, PackageAttributeKinds, appId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageAttributesAsync(
        this GameApi api, string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageAttributes", Method.HEAD, PackageAttributeKinds, appId).Send(callback, error);

    public static void CreatePackageAttributeAsync(
        this GameApi api, string appId, PackageAttributeCreate? packageAttributeCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageAttribute", Method.POST, PackageAttributeKinds, appId)
            .OptionalBody(packageAttributeCreate).Send(callback, error);

    public static void GetPackageAttributeAsync(
        this GameApi api, string appId, int? id, Action<PackageAttributeResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageAttribute", Method.GET, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public static void CheckPackageAttributeAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageAttribute", Method.HEAD, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public static void UpdatePackageAttributeAsync(
        this GameApi api, string appId, int? id, PackageAttributeBase? body, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageAttribute", Method.PUT, PackageAttributeKinds + Entry, appId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeletePackageAttributeAsync(
        this GameApi api, string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageAttribute", Method.DELETE, PackageAttributeKinds + Entry, appId, id).Send(callback, error);

    public static void GetPackageCategoriesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<List<PackageCategory>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageCategories", Method.GET, PackageCategories, appId).Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageCategoriesAsync(
        this GameApi api, string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageCategories", Method.HEAD, PackageCategories, appId).Send(callback, error);

    public static void CreatePackageCategoryAsync(
        this GameApi api, string appId, PackageCategoryCreate? packageCategoryCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageCategory", Method.POST, PackageCategories, appId)
            .OptionalBody(packageCategoryCreate).Send(callback, error);

    public static void GetPackageCategoryAsync(
        this GameApi api, string appId, int? id, Action<PackageCategoryResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageCategory", Method.GET, PackageCategories + Entry, appId, id).Send(callback, error);

    public static void CheckPackageCategoryAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageCategory", Method.HEAD, PackageCategories + Entry, appId, id).Send(callback, error);

    public static void UpdatePackageCategoryAsync(
        this GameApi api, string appId, int? id, PackageCategoryBase? packageCategoryBase,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageCategory", Method.PUT, PackageCategories + Entry, appId, id)
            .OptionalBody(packageCategoryBase).Send(callback, error);

    public static void DeletePackageCategoryAsync(
        this GameApi api, string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageCategory", Method.DELETE, PackageCategories + Entry, appId, id).Send(callback, error);

    public static void GetPackageDisplayScopesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<List<PackageDisplayScope>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageDisplayScopes", Method.GET, PackageDisplayScopes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageDisplayScopesAsync(
        this GameApi api, string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageDisplayScopes", Method.HEAD, PackageDisplayScopes, appId).Send(callback, error);

    public static void CreatePackageDisplayScopeAsync(
        this GameApi api, string appId, PackageDisplayScopeCreate? packageDisplayScopeCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageDisplayScope", Method.POST, PackageDisplayScopes, appId)
            .OptionalBody(packageDisplayScopeCreate).Send(callback, error);

    public static void GetPackageDisplayScopeAsync(
        this GameApi api, string appId, int? id, Action<PackageDisplayScopeResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageDisplayScope", Method.GET, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public static void CheckPackageDisplayScopeAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageDisplayScope", Method.HEAD, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public static void UpdatePackageDisplayScopeAsync(
        this GameApi api, string appId, int? id, PackageDisplayScopeBase? packageDisplayScopeBase,
        Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageDisplayScope", Method.PUT, PackageDisplayScopes + Entry, appId, id)
            .OptionalBody(packageDisplayScopeBase).Send(callback, error);

    public static void DeletePackageDisplayScopeAsync(
        this GameApi api, string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageDisplayScope", Method.DELETE, PackageDisplayScopes + Entry, appId, id).Send(callback, error);

    public static void GetPackageRequirementTypesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<List<PackageRequirementType>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageRequirementTypes", Method.GET, PackageRequirementTypes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CheckPackageRequirementTypesAsync(
        this GameApi api, string appId, int? offset, int? limit, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageRequirementTypes", Method.HEAD, PackageRequirementTypes, appId)
            .Page(offset, limit, orderBy).Send(callback, error);

    public static void CreatePackageRequirementTypeAsync(
        this GameApi api, string appId, PackageRequirementTypeCreate? packageRequirementTypeCreate,
        Action<CreatedResponse> callback, Action<ApiException> error) =>
        api.Operation("CreatePackageRequirementType", Method.POST, PackageRequirementTypes, appId)
            .OptionalBody(packageRequirementTypeCreate).Send(callback, error);

    public static void GetPackageRequirementTypeAsync(
        this GameApi api, string appId, int? id, Action<PackageRequirementTypeResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageRequirementType", Method.GET, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public static void CheckPackageRequirementTypeAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageRequirementType", Method.HEAD, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public static void UpdatePackageRequirementTypeAsync(
        this GameApi api, string appId, int? id, PackageRequirementTypeBase? body, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("UpdatePackageRequirementType", Method.PUT, PackageRequirementTypes + Entry, appId, id)
            .OptionalBody(body).Send(callback, error);

    public static void DeletePackageRequirementTypeAsync(
        this GameApi api, string appId, int? id, Action<bool> callback, Action<ApiException> error) =>
        api.Operation("DeletePackageRequirementType", Method.DELETE, PackageRequirementTypes + Entry, appId, id).Send(callback, error);

    public static void GetPackageTypesAsync(
        this GameApi api, string appId, Action<List<PackageType>> callback, Action<ApiException> error) =>
        api.Operation("GetPackageTypes", Method.GET, PackageTypes, appId).Send(callback, error);

    public static void CheckPackageTypesAsync(this GameApi api, string appId, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageTypes", Method.HEAD, PackageTypes, appId).Send(callback, error);

    public static void GetPackageTypeAsync(
        this GameApi api, string appId, int? id, Action<PackageTypeResponse> callback, Action<ApiException> error) =>
        api.Operation("GetPackageType", Method.GET, PackageTypes + Entry, appId, id).Send(callback, error);

    public static void CheckPackageTypeAsync(
        this GameApi api, string appId, int? id, Action<JsonObject> callback, Action<ApiException> error) =>
        api.Operation("CheckPackageType", Method.HEAD, PackageTypes + Entry, appId, id).Send(callback, error);
}
