/*
 * Dresses a mesh figure for the map it is on, with a material for the body and an item on the head
 * joint. Signals about the expedition, the scene and spawned characters lead to SetMapStates,
 * which swaps both. The items made are kept in one list, through which they later follow the
 * body's drawing order and visibility.
 */
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>What somebody wears on each map: another material, something on their head. Today nobody's template names any.</summary>
public sealed class CharacterMapAttachmentsController : Component
{
    public const string DEFAULT_KEY = "Default";

    [Inject(Optional = true)] private readonly MapLoadManager? _mapLoadManager = null;

    /// <summary>
    /// Owned here: whatever is added gets destroyed by ClearActiveAttachments.
    /// </summary>
    private readonly List<SpriteRenderer> _activeRenderers = [];

    public MeshCharacterView MeshCharacterView { get; set; } = null!; // set by the template

    /// <summary>By map.</summary>
    public Dictionary<string, Material> MapBasedMaterials { get; } = new(StringComparer.Ordinal);

    /// <summary>By map.</summary>
    public Dictionary<string, Template<SpriteRenderer>> HeadJointItems { get; } = new(StringComparer.Ordinal);

    /// <summary>
    /// Clearing comes before adding, so a second signal for the same map replaces the head item
    /// instead of stacking another.
    /// </summary>
    public void SetMapStates(string mapIndex)
    {
        SetMapMaterial(mapIndex);
        ClearActiveAttachments();
        SetHeadAttachment(mapIndex);
    }

    public void SetMapMaterial(string loadedMapIndex)
    {
        // Without an entry for the map or a default, the figure keeps the material it has, even
        // one from the map before.
        if (MapBasedMaterials.TryGetValue(loadedMapIndex, out var material) || MapBasedMaterials.TryGetValue(DEFAULT_KEY, out material))
            MeshCharacterView.Renderer.Material = material;
    }

    public void ClearActiveAttachments()
    {
        // An item may already be gone with its parent, hence the check before destroying it.
        foreach (var attachment in _activeRenderers) attachment.Alive()?.Object.Destroy();
        _activeRenderers.Clear();
    }

    public void SetHeadAttachment(string loadedMapIndex)
    {
        // Unlike materials, head items have no default: a map without an entry leaves the head
        // bare.
        if (!HeadJointItems.TryGetValue(loadedMapIndex, out var template)) return;
        // A new item copies the body's layer and visibility, so it doesn't show on a hidden
        // figure.
        var attachment = template.Create(MeshCharacterView.Renderer.Joint(MeshCharacterView.HeadJoint));
        (attachment.SortingLayer, attachment.Enabled) = (MeshCharacterView.Renderer.SortingLayer, MeshCharacterView.IsVisible);
        _activeRenderers.Add(attachment);
        RefreshAttachmentSorting();
    }

    public void RefreshAttachmentSorting()
    {
        // Just above the body: at order 40, items get 41. The view calls this whenever it has
        // sorted the body anew.
        foreach (var attachment in _activeRenderers) attachment.Order = MeshCharacterView.Renderer.Order + 1;
    }

    public void SetRenderersEnabled() => SetRenderers(true);
    public void SetRenderersDisabled() => SetRenderers(false);

    protected override void OnEnable()
    {
        // Without the manager nothing is listened to, which is why SetStatesOfActiveMap can use it
        // unchecked.
        if (_mapLoadManager == null) return;
        Listen<ExpeditionChangedSignal>(OnExpeditionChanged);
        Listen<MainSceneVisibleSignal>(SetStatesOfActiveMap);
        Listen<CharacterSpawnedSignal>(SetStatesOfActiveMap);
    }

    private void SetRenderers(bool isEnabled)
    {
        foreach (var attachment in _activeRenderers) attachment.Enabled = isEnabled;
    }

    private void OnExpeditionChanged(ExpeditionChangedSignal signal) => SetMapStates(signal.LoadedMapIndex);

    private void SetStatesOfActiveMap()
    {
        // With no active map the figure stays dressed as it was, and only an error is logged.
        if (_mapLoadManager!.GetActiveMapIndex() is { } mapIndex)
        {
            SetMapStates(mapIndex);
            return;
        }

        LogManager.sendLogErrorEvent(
            "Active Map Index is null on character spawn", LogPriority.HIGH, nameof(CharacterMapAttachmentsController),
            "OnCharacterSpawned");
    }
}
